/*
 * Works out how much of a stock a player can spend, what the next spending would use, and which
 * icon stands for it. Paid diamonds are many ids that act as one here, both in amount and in
 * image.
 */
#include "shared/masters/StockMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/player/Inventory.h"

using namespace Shared;

MASTER(StockMaster)
MASTER(StockViewCategoryMaster)

namespace Shared {
namespace {

/// All paid diamonds share one image.
int ImageNumber(int id) {
    // Ids 3 to 9 become 2, while the free diamond, id 1, keeps its own image.
    return std::ranges::find(StockMaster::PaidDiamondIds, id) == StockMaster::PaidDiamondIds.end()
               ? id
               : StockMaster::MasterPaidDiamondId;
}

} // namespace

int StockMaster::GetStockNumOnConsume(const Inventory& held) const {
    int amount = 0;
    // Holding 10 of id 2 and 5 of id 3 gives 15. Free diamonds are left out.
    if (Id == MasterPaidDiamondId) {
        for (int id : PaidDiamondIds)
            amount += Zarodor::Extensions::GetOrDefault(held.Stocks, id);
        return amount;
    }
    for (auto& [stock, count] : held.FindConsumableAllStock(Id, false))
        amount += count;
    return amount;
}

std::string StockMaster::GetNextConsumeName(int stockId, const Inventory& held) {
    auto stocks = held.FindConsumableAllStock(stockId, false);
    // The list must have at least one entry, because its front is read unchecked.
    const bool isUsedUp = stocks.front().second == 0 && stocks.size() > 1;
    // The flag serves as the index: 0 for the first entry, 1 for the second.
    auto& stock = stocks[isUsedUp].first;
    return stock ? stock->Name : "";
}

std::string StockMaster::GetTexturePath() const {
    return Format("ondemand/stock_icon/stock_icon_{0:00000}.png", ImageNumber(Id));
}
std::string StockMaster::GetFramelessIconPath() const {
    return Format("ondemand/stock_icon_frameless/stock_icon_{0:00000}_frameless.png", ImageNumber(Id));
}

} // namespace Shared
