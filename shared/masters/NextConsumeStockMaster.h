#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

/// By stock: what is spent in its place when it runs out.
struct NextConsumeStockMaster : MasterBase<int, NextConsumeStockMaster> {
    int StockId = 0;
    std::vector<int> NextStockIds;

    FIELDS(StockId, NextStockIds)
};

} // namespace Shared
