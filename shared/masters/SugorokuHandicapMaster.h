#pragma once
#include "shared/masters/SugorokuBonusMaster.h"

namespace Shared {

/// Keyed by id and type.
struct SugorokuHandicapMaster : MasterBase<std::tuple<int, SugorokuHandicapType>, SugorokuHandicapMaster> {
    int Id = 0;
    SugorokuHandicapType HandicapType{};
    int HandicapValue = 0; ///< the unit, the style or the total that it demands
    int SettingFlag = 0;
    int SuccessBonus = 0;
    SugorokuBonusValueDivisorType BonusValueDivisor = SugorokuBonusValueDivisorType::None;
    int BonusTypeId = 0;

    FIELDS(Id, HandicapType, HandicapValue, SettingFlag, SuccessBonus, BonusValueDivisor, BonusTypeId)
};

} // namespace Shared
