#pragma once
#include "client/live/modes/allstar/AllStarUnitDeckCardSelectBase.h"

namespace Zav {

/// The choice of a card for the deck against a special raid boss, among all cards of the player.
class RaidAllStarDeckCardSelectPresenter : public AllStarUnitDeckCardSelectBase {};

} // namespace Zav
