/*
 * Answers what a shop offers, what its offers cost and when it is open, all derived from its item
 * rows. A shop stores no period of its own: it spans the display periods of its items, and its
 * list of currencies is gathered from the items on display. Both go through a scan of the item
 * table for the shop's id.
 */
#include "shared/masters/ExchangeMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/player/UserResponse.h"

using namespace Shared;

MASTER(ExchangeMaster)
MASTER(ExchangeItemMaster)

namespace Shared {

RowOf<ExchangeMaster> ExchangeItemMaster::Exchange() const { return ExchangeMaster::Get(ExchangeId); }

std::vector<std::pair<int, int>> ExchangeItemMaster::GetRequiredStocks() const {
    std::vector<std::pair<int, int>> stocks{{RequiredStockId1, RequiredAmount1},
                                            {RequiredStockId2, RequiredAmount2},
                                            {RequiredStockId3, RequiredAmount3},
                                            {RequiredStockId4, RequiredAmount4}};
    // Slots with an amount below 1 are unused and dropped, whatever their stock id, so the result
    // has zero to four entries in slot order.
    std::erase_if(stocks, [](auto& stock) { return stock.second < 1; });
    return stocks;
}

// Cards take their reward from the player's data, so RewardAmount has no effect on them.
Reward ExchangeItemMaster::ToReward(const UserResponse& player) const {
    return RewardCategory == RewardCategory::Card ? player.GetCardReward(RewardId)
                                                  : Reward{RewardCategory, RewardId, RewardAmount};
}

std::string ExchangeItemMaster::GetPollingPlaceCandidateImagePath() const {
    return Format("ondemand/exchange_shop/polling_place/candidate_{0:D6}.png", Id);
}

std::vector<ExchangeItemMaster::Row> ExchangeMaster::GetItems() const {
    return ExchangeItemMaster::Where([this](auto& item) { return item->ExchangeId == Id; }).ToList();
}

// Lists each stock once, in the order in which the items first ask for it. Items in their
// pre-start phase count too, because the test is for display and not for exchange.
std::vector<int> ExchangeMaster::GetRequiredStocks(DateTime now) const {
    std::vector<int> ids;
    for (auto& item : GetItems())
        if (item->IsValidDisplayTerm(now))
            for (auto& [id, amount] : item->GetRequiredStocks())
                if (std::ranges::find(ids, id) == ids.end())
                    ids.push_back(id);
    return ids;
}

std::pair<DateTime, DateTime> ExchangeMaster::GetTerm() const {
    // Starts with an inverted period that any item narrows into a real one. Without items it stays
    // inverted, so IsValidTerm finds the shop closed.
    std::pair<DateTime, DateTime> term{DateTime::Max(), DateTime()};
    for (auto& item : GetItems())
        term = {std::min(term.first, item->DisplayStartDate()), std::max(term.second, item->EndDate)};
    return term;
}

std::string ExchangeMaster::GetBannerImagePath() const {
    return Format("ondemand/exchange_shop/exchange_shop_{0:0000}.png", Id);
}

// Both ends are inclusive. Gaps between items count as open: with items from the 1st to the 5th
// and from the 10th to the 15th, the shop is also valid on the 7th.
bool IsValidTerm(const ExchangeMaster& shop, DateTime now) {
    auto [start, end] = shop.GetTerm();
    return start <= now && now <= end;
}

} // namespace Shared
