/*
 * Resolves the substitutes of a stock to their rows; the result can be shorter than
 * `NextStockIds`, or even empty.
 */
#include "shared/masters/NextConsumeStockMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/ExistingRows.h"
#include "shared/masters/StockMaster.h"

using namespace Shared;

MASTER(NextConsumeStockMaster)

namespace Shared {

std::vector<RowOf<StockMaster>> NextConsumeStockMaster::NextStocks() const {
    return GetExistingRows<StockMaster>(NextStockIds);
}

} // namespace Shared
