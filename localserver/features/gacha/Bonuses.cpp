/*
 * Turns drawn cards into progress towards a gacha's bonuses and hands out those that are reached.
 * CountTowardsBonuses is called after the cards are granted; it moves the gauges one after the
 * other and then writes their new values to the response. The main and random gauges wrap around
 * at their end, the extra counts keep growing, and the selectable bonus gathers a count until the
 * player picks a prize through SelectBonus.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/gacha/GachaState.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IGachaService.h"

#include <numeric>

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

/// Adds to a gauge that starts again when it is full. Returns the values before and after, the latter beyond its end.
std::pair<int, int> Advance(int& gauge, int by, int max) {
    // With a gauge at 95, 10 cards and a maximum of 100, the gauge becomes 5 and the result is
    // {95, 105}. Callers compare the 105 with their threshold, which the wrapped gauge would no
    // longer show. `max` must be positive, or the remainder is undefined.
    const int before = gauge, after = before + by;
    gauge = after % max;
    return {before, after};
}

void CountMainBonus(Player& player, const GachaMaster& gacha, int cards) {
    const int max = gacha.MainBonus()->MaxValue, sub = gacha.SubBonus()->MaxValue;
    if (max <= 0)
        return;
    const auto& settings = player.world.Settings<GachaSettings>();
    const auto [before, after] = Advance(player.State<Gachas>().bonusCounts[gacha.Id], cards, max);
    // The smaller bonus is due when this draw crosses its mark: with a mark at 100, going from 95
    // to 105 sends it, and going from 105 to 115 does not.
    if (sub > 0 && before < sub && after >= sub)
        player.Emit(PresentSent{settings.SubBonus, gacha.Name});
    if (after >= max)
        player.Emit(PresentSent{settings.MainBonus, gacha.Name});
}

void CountRandomBonus(Player& player, const GachaMaster& gacha, int cards, GachaResponse& response) {
    if (gacha.RandomBonusMaxValue <= 0)
        return;
    // A reference, so after Advance it holds the wrapped value that the response reports.
    int& count = player.State<Gachas>().randomCounts[gacha.Id];
    const bool isReached = Advance(count, cards, gacha.RandomBonusMaxValue).second >= gacha.RandomBonusMaxValue;
    response.RandomBonusCount = count;
    if (!isReached)
        return;
    const auto prizes =
        RandomStockMaster::Where([&](auto& row) { return row->OriginalStockId == gacha.RandomBonusStockId; }).ToList();
    // Picks by weight. With rates 10, 30 and 60, a roll of 35 leaves 25 after the first prize and
    // -5 after the second, which is the one given.
    int roll = player.world.dice.Between(
        1, std::accumulate(prizes.begin(), prizes.end(), 0, [](int sum, auto& row) { return sum + row->Rate; }));
    for (const auto& prize : prizes)
        if ((roll -= prize->Rate) <= 0) {
            response.RandomBonusId = prize->Id;
            return player.Emit(PresentSent{{prize->ToReward()}, gacha.Name});
        }
}

void CountExtraBonuses(Player& player, const GachaMaster& gacha, int cards, GachaResponse& response) {
    for (const auto& group : GachaExtraBonusGroupMaster::GetList()) {
        if (std::ranges::count(group->GachaIds, gacha.Id) == 0)
            continue;
        // Counted by group, so the gachas of one group fill the same count.
        int& count = player.State<Gachas>().extraCounts[group->Id];
        const int before = std::exchange(count, count + cards);
        // A detail pays when its mark lies above the old count and not above the new one. Going
        // from 28 to 38 pays a mark of 30 once, since the next draw starts from 38. One draw can
        // pass several marks.
        for (const auto& detail : GachaExtraBonusDetailMaster::GetList())
            if (detail->GroupId == group->Id && before < detail->NeededCount && detail->NeededCount <= count) {
                response.ReceivedExtraBonusDetailIds.push_back(detail->Id);
                AddChanges(response.Inventory, player.GiveOrSend(ToRewards(detail->RewardIds), gacha.Name));
            }
    }
}

GachaSelectBonusResponse SelectBonus(Player& player, int gachaId, std::optional<int> cardId,
                                     std::optional<int> rewardId) {
    auto& state = player.State<Gachas>();
    const auto gacha = GachaMaster::Get(gachaId);
    const auto due = GetSelectBonus(state, *gacha);
    // The count must be full, and exactly one of card and reward must be named.
    Require(due && due->DrawCount >= due->CurrentMaxValue && cardId.has_value() != rewardId.has_value());

    GachaSelectBonusResponse response;
    if (cardId) {
        Require(std::ranges::count(gacha->SelectBonusCardIds, *cardId) > 0);
        const auto held = player.data.Cards().find(*cardId);
        // A card that can take no more copies is refused before anything is deducted from the
        // count.
        Require(held == player.data.Cards().end() || !held->second->IsMaxStack());
        response.Inventory = player.Give({{RewardCategory::Card, *cardId, 1}});
    } else {
        Require(std::ranges::count(gacha->SelectBonusRewardIds, *rewardId) > 0);
        response.Inventory = player.GiveOrSend(ToRewards({*rewardId}), gacha->Name);
    }
    // What exceeds the maximum is kept for the next bonus: 130 of 100 leaves 30.
    state.selectCounts[gachaId] -= due->CurrentMaxValue;
    response.SelectGachaBonusCounts = ++state.selectedBonuses[gachaId];
    // Read after the increment. If this was the last bonus, there is no status any more, and the
    // client gets an empty gauge.
    response.SelectBonusCount =
        GetSelectBonus(state, *gacha).value_or(GachaSelectBonusStatus{0, gacha->SelectBonusMaxValue});
    return response;
}

} // namespace

// Has no value if the gacha lacks such a bonus or if the permitted number has been chosen.
// CountTowardsBonuses relies on this to stop counting.
std::optional<GachaSelectBonusStatus> GetSelectBonus(const Gachas& state, const GachaMaster& gacha) {
    if (gacha.SelectBonusMaxValue <= 0 || GetOrDefault(state.selectedBonuses, gacha.Id) >= gacha.SelectBonusNumber)
        return std::nullopt;
    return GachaSelectBonusStatus{GetOrDefault(state.selectCounts, gacha.Id), gacha.SelectBonusMaxValue};
}

// `cards` moves the gauges, while `times` multiplies the additional stocks, which belong to each
// paid draw.
void CountTowardsBonuses(Player& player, const GachaDrawMaster& draw, int times, int cards, GachaResponse& response) {
    auto& state = player.State<Gachas>();
    const auto gacha = draw.Gacha();
    CountMainBonus(player, *gacha, cards);
    CountRandomBonus(player, *gacha, cards, response);
    CountExtraBonuses(player, *gacha, cards, response);
    if (GetSelectBonus(state, *gacha))
        state.selectCounts[gacha->Id] += cards;
    response.BonusCount = GetOrDefault(state.bonusCounts, gacha->Id);
    response.SelectBonusCount = GetSelectBonus(state, *gacha);
    response.SelectGachaBonusCounts = GetOrDefault(state.selectedBonuses, gacha->Id);
    // Free draws give no additional stocks. The shorter of the two lists sets the number of
    // entries, and an amount of 2 drawn 3 times gives 6.
    if (draw.StockAmount > 0)
        for (size_t i = 0; i < std::min(draw.BonusStockIds.size(), draw.BonusStockAmounts.size()); ++i)
            response.Inventory.Merge(player.GiveOrSend(
                {{RewardCategory::Stock, draw.BonusStockIds[i], draw.BonusStockAmounts[i] * times}}, gacha->Name));
}

FEATURE(GachaBonuses) { feature.Answer(&IGachaService::SelectBonusAsync, SelectBonus); }

} // namespace LocalServer
