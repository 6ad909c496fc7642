#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/CampaignMasters.h"
#include "shared/services/IUserService.h"

namespace Zav {

struct MileageHelper {
    /// When next month's rank takes effect.
    static DateTime GetUpdateDay();
    /// Shows a server error to the player, then rethrows it.
    static Task<MileageStatus> GetMileageStatusAsync();
};

} // namespace Zav
