#pragma once
#include "localserver/Namespace.h"
#include "shared/masters/LoginBonusMaster.h"
#include "shared/outgame/Home.h"

namespace LocalServer {

/// The player opens home. Each feature fills in its own members of the response.
struct HomeVisited {
    const std::vector<int64_t>& readInformationIds;
    HomeDataResponse& response;
};

/// Asks whether the player has earned a daily bonus that needs a pass or a mileage rank. It is locked unless a listener
/// says otherwise.
struct LoginBonusChecked {
    const LoginBonusMaster& bonus;
    bool& isUnlocked;
};

} // namespace LocalServer
