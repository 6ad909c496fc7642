#include "shared/masters/NextConsumeStockMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/StockMaster.h"

using namespace Shared;

MASTER(NextConsumeStockMaster)

namespace Shared {

std::vector<RowOf<StockMaster>> NextConsumeStockMaster::NextStocks() const {
    std::vector<RowOf<StockMaster>> stocks;
    for (int id : NextStockIds)
        if (auto stock = StockMaster::GetOrDefault(id))
            stocks.push_back(std::move(stock));
    return stocks;
}

} // namespace Shared
