#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct ParameterBonusMaster : MasterBase<int, ParameterBonusMaster> {
    int Id = 0;
    int TargetId = 0; ///< a parameter index from 1, or 0 for all
    int Value = 0;    ///< in percent

    void AddTo(std::array<int, 3>& percents) const;

    FIELDS(Id, TargetId, Value)
};

} // namespace Shared
