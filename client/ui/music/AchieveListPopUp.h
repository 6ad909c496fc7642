#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/ChartMaster.h"

namespace Zav {

/// What a chart rewards, and how much of it the player has reached.
struct AchieveListPopUp {
    /// Ends when the popup is closed.
    static Task<> ShowAsync(ChartMaster::Row /*chart*/, std::vector<AchieveInfo> /*achieves*/,
                            std::shared_ptr<ClearInfo> /*clearInfo*/) {
        NotBuilt("the achievements of a chart");
    }
};

} // namespace Zav
