#pragma once
#include "client/scenes/events/growth/deck/EventGrowthDeckModel.h"
#include "engine/core/Task.h"

namespace Zav {

class EventGrowthActionCardDeckEditHelper {
  public:
    using Slots = std::vector<std::pair<int, GrowthActionCard>>; ///< by index

    /// Sends the whole deck with these slots changed, and then changes them in the context. If the event is over, the
    /// player is led home and the call throws.
    static Task<> RequestSaveDeckAsync(std::shared_ptr<EventGrowthDeckEditSceneContext> context, Slots targets);
};

} // namespace Zav
