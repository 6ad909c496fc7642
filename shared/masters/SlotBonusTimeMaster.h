#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// What a bonus time brings from so many extensions on, and what one more costs. By event and extensions.
struct SlotBonusTimeMaster : MasterBase<std::tuple<int, int>, SlotBonusTimeMaster> {
    int EventId = 0;
    int ExtendCount = 0;
    int PointRate = 0; ///< in thousandths, like the other rates
    int OwnedBonusCardPointRate = 0;
    int ExtraTrainingPointRate = 0;
    int ExtendTime = 0; ///< in seconds, like the other times
    int OwnedBonusCardExtendTime = 0;
    int ExtraTrainingExtendTime = 0;
    int StockId = 0;
    int StockAmount = 0;

    FIELDS(EventId, ExtendCount, PointRate, OwnedBonusCardPointRate, ExtraTrainingPointRate, ExtendTime,
           OwnedBonusCardExtendTime, ExtraTrainingExtendTime, StockId, StockAmount)
};

} // namespace Shared
