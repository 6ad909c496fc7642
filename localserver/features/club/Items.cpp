/*
 * Sells club items and changes the ones a player owns. A purchase and a level-up take the same
 * path through Buy: check term and conditions, spend the stocks, store the new level, emit the
 * mission action. The other answers edit the stored item in place through GetItem, so they refuse
 * an item that the player does not own.
 */
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Feature.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/IClubService.h"

namespace LocalServer {
namespace {

ClubItem& GetItem(Player& player, int itemId) {
    const auto item = player.data.ClubItems().find(itemId);
    Require(item != player.data.ClubItems().end() && item->second);
    return *item->second;
}

/// Adds a level to an item. The first level is its purchase.
BuyClubItemResponse Buy(Player& player, int itemId) {
    const auto master = ClubItemMaster::Get(itemId);
    Require(IsValidTerm(*master, player.now), ApiStatusCode::TermsNotValid);
    auto& items = player.data.ClubItems();
    // An owned item at level 3 asks for the detail of level 4, a new one for that of level 1. A
    // level without a detail is refused below.
    const int level = items.contains(itemId) ? GetItem(player, itemId).Level + 1 : 1;
    const auto detail = master->GetDetail(level);
    Require(detail && IsAvailable(*detail, player.data));

    BuyClubItemResponse response;
    for (const auto& [stockId, amount] : detail->GetRequiredStocks()) {
        player.Spend(stockId, amount);
        // Read after spending, so the answer carries what is left of the stock and not the price.
        response.Stocks[stockId] = player.data.Stocks()[stockId];
    }
    if (level == 1)
        items[itemId] = std::make_shared<ClubItem>(ClubItem{.Id = itemId});
    GetItem(player, itemId).Level = level;
    // A copy, so that the answer does not share the stored item.
    response.Item = std::make_shared<ClubItem>(GetItem(player, itemId));
    player.Emit(PlayerAction{MissionCondition::LevelClubItems});
    return response;
}

void SetEffect(Player& player, int itemId, int effectIndex) {
    ClubItem& item = GetItem(player, itemId);
    // The upper bound is inclusive: with a maximum of 2, the indexes 0, 1 and 2 pass.
    Require(effectIndex >= 0 && effectIndex <= item.MaxEffectIndex());
    item.EffectIndex = effectIndex;
}

} // namespace

FEATURE(ClubItems) {
    feature.Answer(&IClubService::BuyItemAsync, Buy);
    feature.Answer(&IClubService::SetEffectTypeAsync, SetEffect);
    feature.Answer(&IClubService::SetItemFavoriteAsync, [](Player& player, int itemId, bool isFavorite) {
        GetItem(player, itemId).IsFavorite = isFavorite;
    });
}

} // namespace LocalServer
