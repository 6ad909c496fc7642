#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// Keyed by the player's level.
struct UserExpMaster : MasterBase<int, UserExpMaster> {
    int Level = 0;
    int TotalExp = 0;
    int DeckSupportCardNum = 0; ///< slots behind the main cards
    int MaxFriendCount = 0;
    std::string AnalyticsToken; ///< of the event that reaching the level is reported as, if any
    int RecoveryVoltage = 0;    ///< what reaching the level restores

    /// The experience at which a level begins; empty beyond the highest level.
    static std::optional<int> LevelToExp(int level);
    /// The voltage restored by all levels gained since `prevLevel`.
    static int GetRecoveryVoltage(int prevLevel, int currentLevel);

    FIELDS(Level, TotalExp, DeckSupportCardNum, MaxFriendCount, RecoveryVoltage, AnalyticsToken)
};

} // namespace Shared
