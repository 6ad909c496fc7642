#pragma once
#include "localserver/Namespace.h"
#include "shared/masters/LoginBonusMaster.h"
#include "shared/outgame/Home.h"

namespace LocalServer {

/// How often the player was here. A newcomer gets one thing at a time, see `IsNewcomer`.
struct Attendance {
    static constexpr std::string_view Key = "Attendance";

    static constexpr int FirstDays = 7;

    int days = 0;

    /// In the first week there is one campaign a day, besides those that missions earn, and one stamp card.
    bool IsNewcomer() const { return days <= FirstDays; }

    FIELDS(days)
};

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
