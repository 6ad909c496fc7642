#pragma once
#include "shared/live/ClearInfo.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveModes.h"
#include "shared/outgame/StampCard.h"
#include "shared/player/Inventory.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct ITowerService : Interface {
    static constexpr std::string_view Name = "ITowerService";

    /// The floor that was cleared, by tower.
    METHOD(GetStatusAsync, OrderedMap<int, int>())
    /// Keyed by floor.
    METHOD(GetHighScoresAsync, OrderedMap<int, int>(int towerId))
    METHOD(GetDeckContentAsync, std::vector<int>(int towerId))
    COMMAND(ModifyDeckContentAsync, void(int towerId, std::vector<int> cardIds))
    /// Returns the id of the play.
    COMMAND(StartAsync, int64_t(TowerStartRequest request))
    COMMAND(FinishAsync,
            std::tuple<Inventory, ClearInfo, std::vector<StampCardProgressData>>(LiveFinishRequest request))
};

} // namespace Shared
