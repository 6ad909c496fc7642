#pragma once
#include "client/ui/decks/ChampionshipDeckSelector.h"

namespace Zav {

// The decks of grades look and work like those of championships.
using GradeDeckView = ChampionshipDeckView;
using GradeDeckSelector = ChampionshipDeckSelector;

} // namespace Zav
