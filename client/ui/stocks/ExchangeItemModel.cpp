/*
 * Works out the tab of a shop offer and how often the player can exchange it. The counts are
 * computed from the current player data at each call, so they follow changes to the inventory and
 * to `ExchangedCount`, while the category is fixed at construction.
 */
#include "client/ui/stocks/ExchangeItemModel.h"

#include "client/data/player/Player.h"
#include "shared/DefinedGameTextType.h"
#include "shared/outgame/ExchangeRules.h"

namespace Zav {
namespace {

std::string GetCategory(const ExchangeItemMaster& offer) {
    using enum DefinedGameTextType;
    switch (offer.RewardCategory) {
    case RewardCategory::Stock: {
        // A stock may have no view category, and is then listed under the same tab as unknown
        // rewards.
        const auto category = StockMaster::Get(offer.RewardId)->ViewCategory();
        return category ? category->Name : ToText(Others);
    }
    case RewardCategory::Card:
        return ToText(Members);
    case RewardCategory::ClubItem:
        return ToText(ClubItems);
    case RewardCategory::Music:
        return ToText(DefinedGameTextType::Music);
    case RewardCategory::Stamp:
        return ToText(Stamps);
    case RewardCategory::Movie:
        return "MV";
    case RewardCategory::Cloth:
        return ToText(DefinedGameTextType::Cloth);
    case RewardCategory::BirthdayFlower:
        return ToText(DefinedGameTextType::BirthdayFlower);
    default:
        return ToText(Others);
    }
}

} // namespace

// `Category` reads the member `Master`, as the parameter has been moved from. This relies on
// `Master` being declared before `Category`.
ExchangeItemModel::ExchangeItemModel(ExchangeItemMaster::Row master, int exchangedCount)
    : Master(std::move(master)), Category(GetCategory(*Master)), ExchangedCount(exchangedCount) {}

int ExchangeItemModel::RemainingCount() const { return GetRemainingCount(*Master, ExchangedCount, *Player::Data()); }

int ExchangeItemModel::GetMaxExchangeableCount() const {
    int most = RemainingCount();
    // The scarcest currency decides. With 5 exchanges remaining, 100 held at a price of 30 allows
    // 3, and 4 held at a price of 2 lowers that to 2.
    for (const auto& [stockId, amount] : Master->GetRequiredStocks())
        most = std::min(most, StockMaster::Get(stockId)->GetStockNumOnConsume(Player::Data()->Inventory) / amount);
    return most;
}

// The result can be negative when the remaining count is, hence the comparison with 0.
bool ExchangeItemModel::CanExchange() const { return GetMaxExchangeableCount() > 0; }

RowOf<CardMaster> ExchangeItemModel::GetConditionCard() const {
    return Shared::GetConditionCard(*Master, *Player::Data());
}

} // namespace Zav
