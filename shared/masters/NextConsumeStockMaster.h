#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

struct StockMaster;

/// Keyed by stock: the substitute that is spent when it runs out.
struct NextConsumeStockMaster : MasterBase<int, NextConsumeStockMaster> {
    int StockId = 0;
    std::vector<int> NextStockIds;

    /// Leaves out stocks that were removed.
    std::vector<RowOf<StockMaster>> NextStocks() const;

    FIELDS(StockId, NextStockIds)
};

} // namespace Shared
