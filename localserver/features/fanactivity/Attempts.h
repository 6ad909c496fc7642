#pragma once
#include "localserver/game/Player.h"
#include "shared/outgame/Vadozader.h"

namespace LocalServer {

struct FanActivitySettings {
    static constexpr std::string_view Key = "FanActivity";

    std::vector<Reward> Attempt; ///< what a song brings for each voltage if it takes an attempt

    FIELDS(Attempt)
};

struct FanAttempts {
    static constexpr std::string_view Key = "FanAttempts";

    int usedToday = 0; ///< of the free ones
    int paid = 0;
    bool isPaidUsedUnasked = false;
    std::optional<VadozaderBoostData> boost;
    // Of the running live:
    bool isTaken = false;
    bool isPaidTaken = false; ///< the attempt was bought
    bool isBoosted = false;

    FIELDS(usedToday, paid, isPaidUsedUnasked, boost, isTaken, isPaidTaken, isBoosted)
};

VadozaderPlayCountData GetAttempts(Player& player);
/// Empty while no boost is running.
std::optional<VadozaderBoostData> GetBoost(Player& player);

} // namespace LocalServer
