#pragma once
#include "client/ui/decks/ChampionshipDeckSelector.h"

namespace Zav {

// The deck selection for grades uses the same views as championships.
using GradeDeckView = ChampionshipDeckView;
using GradeDeckSelector = ChampionshipDeckSelector;

} // namespace Zav
