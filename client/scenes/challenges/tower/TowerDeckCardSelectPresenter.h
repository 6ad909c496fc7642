#pragma once
#include "client/live/modes/allstar/AllStarUnitDeckCardSelectBase.h"

namespace Zav {

/// The choice of a card for a tower's deck, among those that the tower accepts.
class TowerDeckCardSelectPresenter : public AllStarUnitDeckCardSelectBase {};

} // namespace Zav
