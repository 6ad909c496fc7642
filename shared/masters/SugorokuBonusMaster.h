/*
 * Declares the bonuses of the board game and the texts that describe them. A bonus row holds a
 * number together with the unit it is stored in, and GetSugorokuBonusValue turns the two into the
 * figure to show. The text comes from a separate row, found through BonusTextId.
 */
#pragma once
#include "shared/events/Enums.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

// Numbering starts at 1, so the zero in a fresh row's BonusTypeId names no bonus.
ENUM(SugorokuBonusType, SupportGrowthTimesBonus = 1, ActionCardTimesBonus, GrowthAddBonus, GrowthTimesBonus,
     ActionCardSupportChanceBonus, MoveEndNotConsume, MoveEndCountAdd, Warp, ConfirmStrongEnemy, VoltageRecovery,
     TrainingGrowthTimesBonus, ShortLiveGrowthTimesBonus, VersusLiveGrowthTimesBonus)
ENUM(SugorokuBonusValueDivisorType, None, Integer, Percent, Thousanths, Myriad)

/// A value as it is shown, which is in percent unless it is a plain number.
inline float GetSugorokuBonusValue(float value, SugorokuBonusValueDivisorType divisor) {
    // A stored 250 in Myriad and a stored 25 in Thousanths both give 2.5. Integer, Percent and
    // None pass through unchanged.
    switch (divisor) {
    case SugorokuBonusValueDivisorType::Myriad:
        return value / 100;
    case SugorokuBonusValueDivisorType::Thousanths:
        return value / 10;
    default:
        return value;
    }
}

struct SugorokuBonusTextMaster : MasterBase<int, SugorokuBonusTextMaster> {
    int Id = 0;
    std::string BonusName; ///< with a placeholder for the value
    std::string BonusDescription;

    FIELDS(Id, BonusName, BonusDescription)
};

struct SugorokuBonusMaster : MasterBase<int, SugorokuBonusMaster> {
    int Id = 0;
    SugorokuBonusType BonusTypeId{};
    float BonusValue = 0;
    // BonusValue means nothing without this unit, so change the two together.
    SugorokuBonusValueDivisorType BonusValueDivisor = SugorokuBonusValueDivisorType::None;
    SugorokuBonusTimeType BonusTimeType = SugorokuBonusTimeType::Infinite;
    int BonusTimeValue = 0;
    int BonusTextId = 0;

    SugorokuBonusTextMaster::Row BonusText() const { return SugorokuBonusTextMaster::Get(BonusTextId); }

    FIELDS(Id, BonusTypeId, BonusValue, BonusValueDivisor, BonusTimeType, BonusTimeValue, BonusTextId)
};

} // namespace Shared
