/*
 * Raises a card's stack count by one per call. The step costs either a spare copy or a replacing
 * stock, and the items listed for that step in both cases. The response gathers what the player
 * has left of everything spent.
 */
#include "localserver/features/cards/Growth.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardItemMasters.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/ICardService.h"

namespace LocalServer {
namespace {

/// Pays for a step with a spare copy. Without one, the client offers the stock that replaces a copy of any card of that
/// rarity.
UpgradeCardResponse Stack(Player& player, int cardId, const OrderedMap<int, int>& usedStocks) {
    Card& card = player.GetCard(cardId);
    const auto master = card.Master();
    Require(!card.IsMaxStack());

    UpgradeCardResponse response;
    const auto spend = [&](int id, int amount) {
        player.Spend(id, amount);
        response.Stocks[id] = player.data.Stocks()[id];
    };
    if (card.HasDuplicateCard(player.data)) {
        // A spare copy goes first: while one exists, a request that offers stocks is refused.
        Require(usedStocks.empty());
        response.DuplicateCards[cardId] = --player.data.DuplicateCards()[cardId];
    } else {
        const auto stock = master->GetCommonCardStackStock();
        // The size is tested before begin() is read, and the amount must match exactly, not just
        // suffice.
        Require(master->CanUseCommonCardStackStock && stock && usedStocks.size() == 1 &&
                usedStocks.begin()->first == stock->Id && usedStocks.begin()->second == stock->ConsumeAmount);
        spend(stock->Id, stock->ConsumeAmount);
    }
    // The rows are those of the step being entered: going from 2 to 3 costs the items of 3.
    for (const auto& item : master->GetStackItemMasters(card.StackCount + 1))
        spend(item->StockId, item->Amount);

    GrowCardSilently(player, card, [](Card& grown) { ++grown.StackCount; });
    response.Card = std::make_shared<Card>(card);
    return response;
}

} // namespace

FEATURE(ExtraTraining) { feature.Answer(&ICardService::StackAsync, Stack); }

} // namespace LocalServer
