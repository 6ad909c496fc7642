/*
 * Works out what a player can still take from an exchange shop and what it uses up.
 * GetRemainingCount joins the offer's own limit with what the player already holds,
 * GetConditionCard reports a card still missing for the unlock, and GetSpentStocks spreads a price
 * over the held stocks. GetOpenShops is independent of the player and goes by the dates of the
 * offers.
 */
#include "shared/outgame/ExchangeRules.h"

#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ClothMaster.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/UserResponse.h"

#include <climits>

namespace Shared {
namespace {

using Zarodor::Extensions::GetOrDefault;

// Gives 0 for the other reward categories, which GetConditionCard takes as no condition.
int GetConditionCardId(const ExchangeItemMaster& offer) {
    switch (offer.RewardCategory) {
    case RewardCategory::ClubItem:
        return ClubItemMaster::Get(offer.RewardId)->ConditionCardId;
    case RewardCategory::Honor:
        return HonorMaster::Get(offer.RewardId)->ConditionCardId;
    case RewardCategory::Cloth:
        return ClothMaster::Get(offer.RewardId)->SourceCardId;
    case RewardCategory::BirthdayFlower:
        return MapBirthdayFlowerMaster::Get(offer.RewardId)->RequiredCardId;
    default:
        return 0;
    }
}

/// A card can be held once, with a limited number of further copies.
int GetFreeCopies(int cardId, const UserResponse& player) {
    const int most = CardMaster::Get(cardId)->MaxStackCount();
    const auto card = GetOrDefault(player.Cards(), cardId);
    // Once the card is held, duplicates use up room as well: with a maximum of 4, a StackCount of
    // 1 and 1 duplicate leave 2. Otherwise the card itself adds one, giving 5.
    return card ? most - card->StackCount - GetOrDefault(player.Inventory.DuplicateCards, cardId) : most + 1;
}

} // namespace

int GetRemainingCount(const ExchangeItemMaster& offer, int exchangedCount, const UserResponse& player) {
    // INT_MAX stands for no limit, so the minimum with the free copies below still works.
    const int left = offer.ExchangeCount == 0 ? INT_MAX : offer.ExchangeCount - exchangedCount;
    if (offer.RewardCategory == RewardCategory::LiveSEPack && player.Inventory.LiveSEPacks.contains(offer.RewardId))
        return 0;
    if (offer.RewardCategory == RewardCategory::Card)
        return std::min(left, GetFreeCopies(offer.RewardId, player));
    return left;
}

RowOf<CardMaster> GetConditionCard(const ExchangeItemMaster& offer, const UserResponse& player) {
    const int cardId = GetConditionCardId(offer);
    return cardId == 0 || player.Cards().contains(cardId) ? nullptr : CardMaster::GetOrDefault(cardId);
}

OrderedMap<int, int> GetSpentStocks(const std::vector<std::pair<int, int>>& price, int times, const Inventory& held) {
    OrderedMap<int, int> spent;
    for (const auto& [stockId, amount] : price) {
        // Widened before multiplying, as the product can exceed an int.
        int64_t due = int64_t(amount) * times;
        for (const auto& [stock, owned] : held.FindConsumableAllStock(stockId, false)) {
            if (!stock)
                continue;
            // Subtracting what is already spent keeps two prices that share a substitute from
            // using it twice. For 300 due, holdings of 250 and 80 give 250 and 50. If the holdings
            // run out, the rest is dropped without an error.
            const int part = int(std::clamp<int64_t>(due, 0, owned - spent[stock->Id]));
            spent[stock->Id] += part;
            due -= part;
        }
    }
    return spent;
}

std::vector<ExchangeMaster::Row> GetOpenShops(DateTime now) {
    // A single pass over the offers, because each call of `ExchangeMaster::GetTerm` would need its own.
    std::map<int, std::pair<DateTime, DateTime>> terms;
    for (const auto& offer : ExchangeItemMaster::GetList()) {
        // The starting values are extremes, so a shop's first offer replaces both and later ones
        // widen the span. A shop without offers gets no entry and is left out below.
        auto& [start, end] = terms.try_emplace(offer->ExchangeId, DateTime::Max(), DateTime()).first->second;
        start = std::min(start, offer->DisplayStartDate());
        end = std::max(end, offer->EndDate);
    }
    return ExchangeMaster::Where([&](auto& shop) {
               const auto term = terms.find(shop->Id);
               return term != terms.end() && term->second.first <= now && now <= term->second.second;
           })
        .ToList();
}

} // namespace Shared
