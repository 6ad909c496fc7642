#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct RaidBossMaster : MasterBase<int, RaidBossMaster> {
    int Id = 0; ///< also that of its aggregation
    int EventId = 0;
    std::string Name;
    int64_t Hp = 0;
    int RoomId = 0;
    std::vector<int> SpecificBonusCharacterIds;
    std::vector<int> BonusCardIds;
    int CharacterMatchParameterBonusId = 0;
    std::vector<int> CardMatchParameterBonusIds;
    std::vector<int> DailyRewardMultipliers;
    int OverrideImageNumber = 0;
    DateTime StartDate;
    DateTime EndDate;

    bool IsSpecial() const;
    /// Whether players fill it up instead of beating it down.
    bool IsIncreaseHpMode() const;

    FIELDS(Id, EventId, Name, Hp, RoomId, SpecificBonusCharacterIds, BonusCardIds, CharacterMatchParameterBonusId,
           CardMatchParameterBonusIds, DailyRewardMultipliers, OverrideImageNumber, StartDate, EndDate)
};

} // namespace Shared
