#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct RarityMaster : MasterBase<int, RarityMaster> {
    int Id = 0;
    int Value = 0; ///< 4000 and more have a premium picture
    std::string RarityName;
    int StarCount = 0;
    int SealAmount = 0;
    std::vector<int> MaxLevels;         ///< by the number of limit breaks
    std::vector<int> LimitBreakBonuses; ///< what each limit break adds to every parameter
    std::vector<int> CardStackBonuses;  ///< what each stack step adds to the highest parameter
    CardIllustType FirstCardIllustType = CardIllustType::Normal;

    /// The total bonus of that many limit breaks.
    int GetLimitBreakBonus(int limitBreak) const;
    int GetCardStackBonus(int stackCount) const;
    std::string GetStarsCountStringText() const;
    bool HasOnlyUpgradedIllust() const { return FirstCardIllustType > CardIllustType::Normal; }
    bool HasPremiumIllust() const { return Value > 3999; }
    bool IsNavigationCard() const { return Value == 6000; }
    int GachaTableId() const { return Value < 4000 ? Value / 1000 : 4; }

    FIELDS(Id, Value, RarityName, StarCount, SealAmount, MaxLevels, LimitBreakBonuses, CardStackBonuses,
           FirstCardIllustType)
};

} // namespace Shared
