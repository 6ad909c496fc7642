/*
 * Runs the gachas from the check of dates and limits through the payment and the choice of cards
 * to the rewards and the log. An instant draw pays, picks cards, grants them and counts them in
 * one call; audition and rerollable gachas first store a result without payment, and a later call
 * accepts it through the same steps. Grant judges cards against the inventory before changing it,
 * and Finish comes last because it reports the updated counts. Progress lies in the player's
 * Gachas state, which day and cycle events reset in part.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/gacha/GachaState.h"
#include "localserver/features/gacha/Odds.h"
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/FesGachaMasters.h"
#include "shared/player/TutorialPhaseExtensions.h"
#include "shared/services/IGachaService.h"

#include <numeric>

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

constexpr size_t KeptDraws = 100;
// Cards with fewer stars give shells when drawn again, but no copies.
constexpr int LowestStarsWithCopies = 3;
constexpr auto WheelMessage = "Won on the wheel"; ///< in the present box

// ---- what can be drawn

int GetAuditionLimit(const GachaDrawMaster& draw) { return std::max(draw.DrawLimit, 1); }

void RequireOpen(const Player& player, const GachaMaster& gacha) {
    // Both the first and the last moment of the period are included.
    Require(gacha.StartDate <= player.now && player.now <= gacha.EndDate, ApiStatusCode::TermsNotValid);
    Require(gacha.IsValidAboutTutorial(player.data.TutorialPhase));
}

bool IsWithinLimit(const Gachas& state, const GachaDrawMaster& draw, int times = 1) {
    // A limit of 0 means unlimited. Otherwise the whole purchase must fit: with a limit of 5 and 3
    // draws used, 2 more pass and 3 are refused.
    return draw.DrawLimit == 0 || GetOrDefault(state.drawCounts, draw.Id) + times <= draw.DrawLimit;
}

void RequireLimit(const Gachas& state, const GachaDrawMaster& draw, int times) {
    const auto gacha = draw.Gacha();
    // An audition has two limits of its own: how many results were accepted so far, where 0 means
    // unlimited, and how many are waiting for a choice. The draw counts are not consulted.
    if (gacha->IsAuditionGacha()) {
        Require(gacha->StepLoopCount == 0 || GetOrDefault(state.acceptedAuditions, gacha->Id) < gacha->StepLoopCount,
                ApiStatusCode::LimitExceed);
        Require(int(GetOrDefault(state.auditions, gacha->Id).size()) < GetAuditionLimit(draw),
                ApiStatusCode::LimitExceed);
        return;
    }
    Require(IsWithinLimit(state, draw, times), ApiStatusCode::LimitExceed);
    // Steps are taken in the order of their ids. With steps 11, 12 and 13, drawing 12 requires
    // that 11 has reached its limit, whatever the state of 13.
    if (gacha->Type == GachaType::StepUp)
        for (const auto& step : gacha->GetDraws())
            Require(step->Id >= draw.Id || !IsWithinLimit(state, *step));
}

/// How many times a draw is paid for. `count` is the amount of the stock that the player chose, or 0 if the client
/// offered no choice.
int GetTimes(const GachaDrawMaster& draw, int count) {
    // A stock that does not allow a choice of amount, and a result that is still to be decided,
    // count as one draw.
    const int most = draw.Stock()->ConsumeAmount;
    if (most < 1 || draw.Gacha()->IsNotInstantDecideGacha() || count == 0)
        return 1;
    // With a price of 5 and a maximum of 50, a count of 15 gives 3 draws and a count of 12 is
    // refused. The lower bound of 1 avoids a division by zero for free draws.
    const int step = std::max(draw.StockAmount, 1);
    Require(count > 0 && count <= most && count % step == 0);
    return count / step;
}

// ---- wheels

OddsChanges GetCollectedChanges(Player& player, const GachaMaster& gacha) {
    // Effects of the same kind multiply: factors of 2 and 3 give 6. Stock effects are left out,
    // because SpinStep pays them out as items. The cards that the player requested travel along in
    // the same structure.
    OddsChanges changes{.requested = GetOrDefault(player.State<Gachas>().requested, gacha.Id)};
    for (int id : GetOrDefault(player.State<Gachas>().rouletteIds, gacha.Id)) {
        const auto effect = GachaRouletteMaster::Get(id);
        if (effect->Type == GachaRouletteType::PickUpUp)
            changes.pickUpFactor *= effect->EffectValue;
        if (effect->Type == GachaRouletteType::RarityUp)
            changes.rarityFactor *= effect->EffectValue;
    }
    return changes;
}

bool HasRoulette(const GachaMaster& gacha) {
    return std::ranges::any_of(gacha.GetDraws(), [](auto& draw) { return !draw->RouletteTargetIds.empty(); });
}

/// A step with a wheel adds an effect. The last one has none, and uses up what was collected.
void SpinStep(Player& player, const GachaDrawMaster& draw, GachaResponse& response) {
    // Draw calls this after the cards are picked, so an effect won here changes later steps and
    // not the current one. The collected ids stay stored until ResetLimits or a new cycle removes
    // them.
    auto& collected = player.State<Gachas>().rouletteIds[draw.GachaId];
    if (draw.RouletteTargetIds.empty()) {
        for (int id : collected)
            if (const auto effect = GachaRouletteMaster::Get(id); effect->IsStock())
                response.Inventory.Merge(
                    player.GiveOrSend({{RewardCategory::Stock, effect->TargetId, effect->EffectValue}}, WheelMessage));
        return;
    }
    std::vector<int> targets;
    // Leaves out targets that were collected as often as they may be. A target with limit 1 drops
    // out after it is won once, and one with limit 0 stays.
    for (const auto& target : draw.RouletteTargets())
        if (target->DrawLimit == 0 || std::ranges::count(collected, target->Id) < target->DrawLimit)
            targets.push_back(target->Id);
    // If nothing is left to win, the full list is used, so that there is still a result to show.
    response.RouletteId = player.world.dice.Pick(targets.empty() ? draw.RouletteTargetIds : targets);
    collected.push_back(response.RouletteId);
}

// What a turn of the festival wheel changes in the choice of cards. The defaults change nothing,
// so draws without this wheel pass one on untouched.
struct FestivalPrize {
    OddsChanges changes;
    int lastRateId = 0; ///< replaces the rates of the last card, or 0
    // Picks the last card from those that the player lacks, if there are any.
    bool isLastNew = false;
};

FesGachaBuffLotteryMaster::Row DrawLot(Dice& dice, const FesGachaBuffTriggerMaster& trigger) {
    const auto lots = trigger.Lotteries();
    int roll = dice.Between(
        1, std::accumulate(lots.begin(), lots.end(), 0, [](int sum, auto& lot) { return sum + lot->Rate; }));
    // Subtracts the rates in order until the roll is used up. With rates 70, 25 and 5, a roll of
    // 80 leaves 10 and then -15, which hits the second lot.
    const auto hit = std::ranges::find_if(lots, [&](auto& lot) { return (roll -= lot->Rate) <= 0; });
    // A trigger without lots ends here, before the iterator is read.
    Require(hit != lots.end());
    return *hit;
}

/// Adds one effect of the wheel to the draw. Some effects fill the gauge, or give items at once.
void Apply(const FesGachaBuffEffectMaster& effect, Player& player, FestivalPrize& prize, int& gauge, Inventory& given) {
    // The meaning of the amounts depends on the type: a factor, the id of a rate row, points for
    // the gauge, or for a present the amount followed by the stock's id.
    const auto& amounts = effect.EffectAmounts;
    Require(!amounts.empty());
    switch (effect.EffectType) {
    case FesGachaBuffEffectType::RarityUp:
        prize.changes.rarityFactor *= amounts[0];
        break;
    case FesGachaBuffEffectType::ReplaceTableWithUniquePick:
        // Falls through on purpose, since this effect also needs the replacement rates.
        prize.isLastNew = true;
        [[fallthrough]];
    case FesGachaBuffEffectType::ReplaceTable:
        prize.lastRateId = amounts[0];
        break;
    case FesGachaBuffEffectType::StockPresent:
        Require(amounts.size() > 1);
        given.Merge(player.GiveOrSend({{RewardCategory::Stock, amounts[1], amounts[0]}}, WheelMessage));
        break;
    case FesGachaBuffEffectType::AddRoulettePoint:
        // `gauge` refers to the stored value, so these points count when SpinFestival checks for a
        // full gauge.
        gauge += amounts[0];
        break;
    }
}

/// Turns the wheel that the gauge has reached, and starts a full gauge again.
FestivalPrize SpinFestival(Player& player, const GachaDrawMaster& draw, GachaResponse& response) {
    FestivalPrize prize;
    const auto gacha = draw.Gacha();
    int& gauge = player.State<Gachas>().fesGauges[gacha->Id];
    // The trigger is looked up before this draw's points are added. The points of a draw can
    // therefore reach a trigger that turns the wheel in the next one.
    const auto trigger = FesGachaBuffTriggerMaster::GetNextTrigger(*gacha, gauge);
    if (const auto gain = FesGachaPointGainMaster::GetOrDefault(draw.Id))
        gauge += gain->GainAmount;
    if (trigger) {
        const auto lot = DrawLot(player.world.dice, *trigger);
        response.FesTriggerId = trigger->Id;
        response.FesLotteryId = lot->Id;
        for (const auto& effect : lot->Effects())
            Apply(*effect, player, prize, gauge, response.Inventory);
    }
    // A full gauge drops to 0 and loses the excess: 95 plus 10 with a maximum of 100 gives 0, not
    // 5. This comes after the effects, which may have added points.
    if (const int max = FesGachaBuffTriggerMaster::GetGaugeMaxValue(*gacha); max > 0 && gauge >= max)
        gauge = 0;
    response.FesGachaGaugeAmount = gauge;
    return prize;
}

// ---- the cards

/// Leaves only the cards that the player lacks and that were not among those `drawn` before, if there are any.
Odds KeepNew(const Player& player, const std::vector<int>& drawn, Odds odds) {
    // Works on a copy, so that the unfiltered odds can be returned if nothing is lacking.
    Odds lacking = odds;
    std::erase_if(lacking, [&](auto& chance) {
        return player.data.Inventory.Cards.contains(chance.cardId) || std::ranges::count(drawn, chance.cardId) > 0;
    });
    double sum = 0;
    for (const auto& chance : lacking)
        sum += chance.percent;
    // Also avoids a division by zero below, when the remaining cards have no chance or none
    // remain.
    if (sum <= 0)
        return odds;
    // Scales the rest back to 100 percent: chances of 2 and 3 have a sum of 5 and become 40 and
    // 60.
    for (auto& chance : lacking)
        chance.percent *= 100 / sum;
    return lacking;
}

std::vector<int> DrawCards(Player& player, const GachaDrawMaster& draw, int times, const FestivalPrize& prize) {
    const auto gacha = draw.Gacha();
    const auto rates = gacha->TableRates();
    const int pickUpPercent = player.world.Settings<GachaSettings>().PickUpPercent;
    OddsChanges changes = prize.changes;
    // Steps with a wheel are drawn without the collected effects, which take hold on the step that
    // has none. The assignment replaces the festival's changes, so its rarity factor is multiplied
    // in again.
    if (draw.RouletteTargetIds.empty()) // the last step, and all gachas without steps
        changes = GetCollectedChanges(player, *gacha), changes.rarityFactor *= prize.changes.rarityFactor;

    std::vector<int> cards;
    // Each amount belongs to the rates at the same position. With amounts 9 and 1 and two draws,
    // the order is 9 cards by the first rates, 1 by the second, and the same again.
    for (int time = 0; time < times; ++time)
        for (size_t i = 0; i < std::min(draw.DrawAmounts.size(), rates.size()); ++i) {
            const Odds odds = GetOdds(*gacha, *rates[i], pickUpPercent, changes);
            for (int n = 0; n < draw.DrawAmounts[i]; ++n)
                cards.push_back(PickCard(player.world.dice, odds));
        }
    if (prize.lastRateId > 0 && !cards.empty()) {
        const Odds odds = GetOdds(*gacha, *GachaTableRateMaster::Get(prize.lastRateId), pickUpPercent, changes);
        // The last card is replaced, so the number of cards stays the same. It is removed before
        // KeepNew looks at `cards`, or the discarded card would count as already drawn.
        cards.pop_back();
        cards.push_back(PickCard(player.world.dice, prize.isLastNew ? KeepNew(player, cards, odds) : odds));
    }
    Require(!cards.empty());
    return cards;
}

/// Determines what each drawn card means for the player, who may draw the same card several times at once.
std::vector<GachaCard> Judge(const Player& player, const std::vector<int>& cardIds) {
    std::vector<GachaCard> cards;
    OrderedMap<int, int> copies; ///< owned, and drawn so far
    for (int id : cardIds) {
        const auto master = CardMaster::Get(id);
        const auto held = player.data.Inventory.Cards.find(id);
        // Looked up once per card. A card that is held counts as 1 plus its stacked copies plus
        // its spare duplicates, and one that is lacking counts as 0.
        if (!copies.contains(id))
            copies[id] = held == player.data.Inventory.Cards.end()
                             ? 0
                             : 1 + held->second->StackCount + GetOrDefault(player.data.Inventory.DuplicateCards, id);
        // Takes the number before this card and then counts the card itself, so a new card drawn
        // twice at once is NewCard first and a repetition second.
        const int before = copies[id]++;
        const bool keepsCopies = master->Rarity()->StarCount >= LowestStarsWithCopies;
        // With a maximum stack of 4, a card with 1 to 4 earlier copies becomes AddDuplicate and
        // one with 5 becomes RoyalStock, if the card has such a stock. Cards with few stars end as
        // DuplicateNone.
        cards.push_back({id, before == 0                                        ? GachaCardStatus::NewCard
                             : keepsCopies && before <= master->MaxStackCount() ? GachaCardStatus::AddDuplicate
                             : keepsCopies && master->GetCommonCardStackStock() ? GachaCardStatus::RoyalStock
                                                                                : GachaCardStatus::DuplicateNone});
    }
    return cards;
}

/// Adds drawn cards to the player's inventory, and fills in what the client shows of them.
void Grant(Player& player, const GachaMaster& gacha, const std::vector<int>& cardIds, GachaResponse& response) {
    // In a remaster gacha the player's own selection is featured. It is read here, so Draw must
    // not clear it before Grant has run.
    const auto featured =
        gacha.IsRemasterGacha() ? GetOrDefault(player.State<Gachas>().requested, gacha.Id) : gacha.PickUpCardIds;
    // Has to precede GiveOrSend below, since after that the drawn cards would already be owned and
    // none would be new.
    response.DrawCards = Judge(player, cardIds);
    std::vector<Reward> rewards;
    for (const auto& [id, status] : response.DrawCards) {
        const auto master = CardMaster::Get(id);
        // A new card is given as the card itself. Any other card gives shells according to its
        // rarity, and on top of them a copy or the special stock if its status says so.
        if (status == GachaCardStatus::NewCard)
            rewards.push_back({RewardCategory::Card, id, 1});
        else if (const int shells = master->Rarity()->SealAmount; shells > 0)
            rewards.push_back({RewardCategory::Stock, StockMaster::SoundShellId, shells});
        if (status == GachaCardStatus::AddDuplicate)
            rewards.push_back({RewardCategory::DuplicateCard, id, 1});
        if (status == GachaCardStatus::RoyalStock)
            rewards.push_back({RewardCategory::Stock, master->GetCommonCardStackStock()->Id, 1});
        // Any featured card marks the hit, but the extra bonus is for those that the player
        // already had, once per such card.
        if (std::ranges::count(featured, id) > 0) {
            response.IsHitPickupMember = true;
            if (status != GachaCardStatus::NewCard)
                std::ranges::copy(player.world.Settings<GachaSettings>().PickUpDuplicate,
                                  std::back_inserter(response.PickupMemberDuplicateBonuses));
        }
    }
    // The bonuses are named separately in the response and also have to be given, so they join the
    // other rewards.
    std::ranges::copy(response.PickupMemberDuplicateBonuses, std::back_inserter(rewards));
    response.Inventory.Merge(player.GiveOrSend(rewards, gacha.Name));
    player.Emit(PlayerAction{MissionCondition::DrawCards, std::ssize(cardIds)});
}

// Completes the response and logs the draw. It reads the stored counts and the merged inventory,
// so it must run after both are up to date.
void Finish(Player& player, const GachaDrawMaster& draw, int times, GachaResponse& response) {
    auto& state = player.State<Gachas>();
    response.LimitCount = GetOrDefault(state.drawCounts, draw.Id);
    response.RemasterGachaStatus = GetOrDefault(state.requested, draw.GachaId);
    response.EffectId = GetOrDefault(player.world.Settings<GachaSettings>().Effects, draw.GachaId);
    for (const auto& [id, card] : response.Inventory.Cards)
        response.Cards.push_back(card);
    response.Stocks = response.Inventory.Stocks;
    response.DuplicateCards = response.Inventory.DuplicateCards;
    response.ConvertedRewards = response.Inventory.ConvertedRewards;
    // Ids continue from the newest entry, so removing old ones does not reuse an id: after entries
    // 1 to 100, the next is 101 and entry 1 is dropped. CashBack can find a draw as long as it is
    // kept here.
    response.LogId = state.history.empty() ? 1 : state.history.back().id + 1;
    if (state.history.size() >= KeptDraws)
        state.history.erase(state.history.begin());
    state.history.push_back({response.LogId, draw.Id, times, player.now});
}

std::vector<std::vector<GachaCard>> GetAuditionCards(Player& player, int drawId) {
    std::vector<std::vector<GachaCard>> results;
    // Each waiting result is judged by itself against the present inventory, because just one of
    // them will be granted.
    for (const auto& cards : GetOrDefault(player.State<Gachas>().auditions, GachaDrawMaster::Get(drawId)->GachaId))
        results.push_back(Judge(player, cards));
    return results;
}

// ---- the calls

GachaResponse Draw(Player& player, int drawId, int count) {
    const auto draw = GachaDrawMaster::Get(drawId);
    const auto gacha = draw->Gacha();
    auto& state = player.State<Gachas>();
    // The amount, the period and the limits are checked before anything is stored or paid.
    const int times = GetTimes(*draw, count);
    RequireOpen(player, *gacha);
    RequireLimit(state, *draw, times);
    // A remaster gacha cannot be drawn until the selection of featured cards is complete.
    if (gacha->IsRemasterGacha())
        Require(RemasterGachaPickupMaster::Get(gacha->Id)->IsMaxSelected(GetOrDefault(state.requested, gacha->Id)));

    GachaResponse response;
    if (gacha->IsNotInstantDecideGacha()) { // nothing is paid or given before the player accepts
        const std::vector<int> cards = DrawCards(player, *draw, times, {});
        response.DrawCards = Judge(player, cards);
        // Audition results pile up per gacha until one is chosen. Other results are kept per draw,
        // and a new one replaces the last.
        if (gacha->IsAuditionGacha()) {
            state.auditions[gacha->Id].push_back(cards);
            response.AuditionCards = GetAuditionCards(player, drawId);
        } else
            state.undecided[drawId] = cards;
        // Logged with 0 draws, so a cash back for this entry comes to 0 and is not sent.
        Finish(player, *draw, 0, response);
        return response;
    }

    // The product is formed in 64 bits and capped, so that it cannot overflow into a smaller
    // price.
    player.Spend(draw->StockId, int(std::min<int64_t>(int64_t(draw->StockAmount) * times, INT_MAX)));
    FestivalPrize prize;
    // The festival wheel turns before the cards are picked, because its prize changes their odds.
    // The wheel of a step turns after them.
    if (gacha->Type == GachaType::FesRoulette)
        prize = SpinFestival(player, *draw, response);
    const std::vector<int> cards = DrawCards(player, *draw, times, prize);
    Grant(player, *gacha, cards, response);
    if (gacha->Type == GachaType::StepUp && HasRoulette(*gacha))
        SpinStep(player, *draw, response);
    // Raised before Finish, which reports this count as the used part of the limit.
    state.drawCounts[drawId] += times;
    CountTowardsBonuses(player, *draw, times, int(cards.size()), response);
    Finish(player, *draw, times, response);
    if (gacha->IsRemasterGacha() && response.IsHitPickupMember) // after the response has named them
        state.requested[gacha->Id].clear();
    return response;
}

/// Pays for a result that the player has accepted, and grants it.
GachaResponse Accept(Player& player, const GachaDrawMaster& draw, const std::vector<int>& cards) {
    GachaResponse response;
    // The preliminary draw was free, so the price of one draw is due now, before the cards are
    // granted.
    player.Spend(draw.StockId, draw.StockAmount);
    Grant(player, *draw.Gacha(), cards, response);
    ++player.State<Gachas>().drawCounts[draw.Id];
    CountTowardsBonuses(player, draw, 1, int(cards.size()), response);
    Finish(player, draw, 1, response);
    return response;
}

GachaResponse SelectAudition(Player& player, int drawId, int sequence) {
    const auto draw = GachaDrawMaster::Get(drawId);
    auto& state = player.State<Gachas>();
    RequireOpen(player, *draw->Gacha());
    // A copy, because the stored results are cleared before the chosen one is granted.
    const auto results = GetOrDefault(state.auditions, draw->GachaId);
    // The choice opens when the permitted number of results is there: with a limit of 3, two
    // results are refused. `sequence` counts from 0.
    Require(int(results.size()) >= GetAuditionLimit(*draw) && sequence >= 0 && sequence < int(results.size()));
    state.auditions[draw->GachaId].clear();
    ++state.acceptedAuditions[draw->GachaId];
    return Accept(player, *draw, results[size_t(sequence)]);
}

Inventory ResetAudition(Player& player, int drawId) {
    const auto price = AuditionGachaResetMaster::Get(drawId);
    const auto gacha = GachaDrawMaster::Get(drawId)->Gacha();
    RequireOpen(player, *gacha);
    auto& results = player.State<Gachas>().auditions[gacha->Id];
    // Refuses before the payment if there is nothing to discard. A reset does not count as an
    // accepted audition.
    Require(!results.empty());
    results.clear();
    player.Spend(price->StockId, price->StockAmount);
    Inventory changes;
    changes.Stocks[price->StockId] = player.data.Stocks()[price->StockId];
    return changes;
}

GachaResponse DecideRerollable(Player& player, int drawId) {
    const auto draw = GachaDrawMaster::Get(drawId);
    RequireOpen(player, *draw->Gacha());
    // Takes the result out of the state, so that it cannot be accepted twice. A draw without a
    // stored result yields an empty list and is refused.
    const auto cards = std::exchange(player.State<Gachas>().undecided[drawId], {});
    Require(!cards.empty());
    if (draw->Gacha()->Category == GachaCategory::Tutorial) // granted at once, because it cannot be drawn again
        player.data.TutorialPhase = Update(player.data.TutorialPhase, IsTutorialVersion2(player.data.TutorialPhase)
                                                                          ? TutorialPhase::FinishGachaVersion2
                                                                          : TutorialPhase::FinishGacha);
    return Accept(player, *draw, cards);
}

CashBackResponse CashBack(Player& player, int64_t logId) {
    auto& history = player.State<Gachas>().history;
    const auto entry = std::ranges::find(history, logId, &Gachas::Draw::id);
    Require(entry != history.end());
    const auto draw = GachaDrawMaster::Get(entry->drawId);
    Require(draw->ShareCashBackStockId > 0 && draw->ShareCashBackPerStockCount > 0);
    // The price of the logged draws divided by the share per item: 50 for each of 3 draws with 10
    // per item gives 15. Fractions are dropped.
    const int64_t amount = int64_t(draw->StockAmount) * entry->times / draw->ShareCashBackPerStockCount;
    // The flag is set while it is tested, so a second call for the same entry is no success and
    // sends nothing, though it still names the amount.
    CashBackResponse response{.IsSuccess = !std::exchange(entry->isCashedBack, true) && amount > 0,
                              .CashBackAmount = int(std::min<int64_t>(amount, INT_MAX))};
    if (response.IsSuccess)
        player.Emit(PresentSent{{{RewardCategory::Stock, draw->ShareCashBackStockId, response.CashBackAmount}},
                                "Thank you for sharing!"});
    return response;
}

void Request(Player& player, int gachaId, const std::vector<int>& cardIds) {
    Require(RemasterGachaPickupMaster::Get(gachaId)->IsMaxSelected(cardIds));
    // Each card must appear once and be open to selection. The list is stored after the loop, so a
    // refused one leaves the earlier selection in place.
    for (int id : cardIds)
        Require(std::ranges::count(cardIds, id) == 1 && RemasterGachaMemberMaster::Get({gachaId, id})->Selectable);
    player.State<Gachas>().requested[gachaId] = cardIds;
}

GachaRateDetailResponse DescribeRates(Player& player, int gachaId, bool applyRoulette) {
    const auto gacha = GachaMaster::Get(gachaId);
    OddsChanges changes = GetCollectedChanges(player, *gacha);
    const bool isChanged = changes.pickUpFactor > 1 || changes.rarityFactor > 1;
    // This takes back the factors from the wheel alone. The requested cards stay in `changes`,
    // since they shape the rates with or without a wheel.
    if (!applyRoulette)
        changes.pickUpFactor = changes.rarityFactor = 1;
    GachaRateDetailResponse response;
    for (const auto& rates : gacha->TableRates()) {
        const Odds odds = GetOdds(*gacha, *rates, player.world.Settings<GachaSettings>().PickUpPercent, changes);
        response.RateTabs.push_back(DescribeOdds(rates->TabName, odds));
        response.RateTabs.back().IsAppliedRouletteEffects = applyRoulette && isChanged;
    }
    return response;
}

GachaStatus GetStatus(Player& player) {
    const auto& state = player.State<Gachas>();
    GachaStatus status{.BonusCounts = state.bonusCounts,
                       .LimitCounts = state.drawCounts,
                       .RouletteIds = state.rouletteIds,
                       .RandomBonusCounts = state.randomCounts,
                       .FesGachaGaugeAmounts = state.fesGauges,
                       .RemasterGachaStatus = state.requested,
                       .SelectGachaBonusCounts = state.selectedBonuses,
                       .ExtraBonusCounts = state.extraCounts};
    for (const auto& gacha : GachaMaster::GetList()) {
        // Gachas without a selectable bonus, or with none left to choose, have no entry here.
        if (const auto bonus = GetSelectBonus(state, *gacha))
            status.SelectBonusCounts[gacha->Id] = *bonus;
        if (gacha->IsAuditionGacha())
            status.AuditionCounts[gacha->Id] = {GetOrDefault(state.acceptedAuditions, gacha->Id),
                                                int(GetOrDefault(state.auditions, gacha->Id).size())};
    }
    return status;
}

void ResetLimits(Player& player, const DayBegan& began) {
    auto& state = player.State<Gachas>();
    // Numbers the months without a gap: December 2024 is 24300 and January 2025 is 24301. The same
    // month of another year is thus a different one.
    const int month = began.day.Year() * 12 + began.day.Month();
    // Compared with the stored month and not with the day of the month, so a player who was away
    // on the first still gets the monthly reset.
    const bool isNewMonth = std::exchange(state.month, month) != month;
    for (const auto& draw : GachaDrawMaster::GetList())
        if (draw->IsResetLimitEveryday || (draw->IsResetLimitEveryMonth && isNewMonth)) {
            state.drawCounts[draw->Id] = 0;
            if (!draw->RouletteTargetIds.empty()) // the steps collect anew
                state.rouletteIds.erase(draw->GachaId);
        }
}

/// What is left of the count when a gacha begins anew: enough for the bonuses that were earned and not chosen.
int KeepEarned(const Gachas& state, const GachaMaster& gacha) {
    const auto bonus = GetSelectBonus(state, gacha);
    if (!bonus)
        return 0;
    // With a count of 250, a maximum of 100 and 3 bonuses of which 1 was chosen, 2 are full and 2
    // are open, so 200 is kept. If 2 were chosen before, 1 is open and 100 is kept.
    const int open = gacha.SelectBonusNumber - GetOrDefault(state.selectedBonuses, gacha.Id);
    return std::min(bonus->DrawCount / bonus->CurrentMaxValue, open) * bonus->CurrentMaxValue;
}

void BeginGachasAnew(Player& player, const CycleBegan& cycle) {
    auto& state = player.State<Gachas>();
    // Must run before the chosen bonuses are forgotten below, because KeepEarned needs their
    // number to tell how many were still open.
    for (auto& [id, count] : state.selectCounts)
        if (const auto gacha = GachaMaster::GetOrDefault(id); gacha && cycle.Restarts(*gacha))
            count = KeepEarned(state, *gacha);
    // These two maps are keyed by draw and not by gacha, so they are cleared through each draw's
    // gacha.
    for (const auto& draw : GachaDrawMaster::GetList())
        if (cycle.Restarts(*draw->Gacha())) {
            state.drawCounts.erase(draw->Id);
            state.undecided.erase(draw->Id);
        }
    for (auto* counts :
         {&state.bonusCounts, &state.selectedBonuses, &state.randomCounts, &state.fesGauges, &state.acceptedAuditions})
        cycle.Forget<GachaMaster>(*counts);
    cycle.Forget<GachaMaster>(state.rouletteIds);
    cycle.Forget<GachaMaster>(state.requested);
    cycle.Forget<GachaMaster>(state.auditions);
    // The count belongs to the whole group, so it starts again as soon as one of the group's
    // gachas does.
    for (const auto& group : GachaExtraBonusGroupMaster::GetList())
        if (std::ranges::any_of(group->GachaIds, [&](int id) { return cycle.Restarts(*GachaMaster::Get(id)); }))
            state.extraCounts.erase(group->Id);
}

/// How many free draws are left. A preliminary result is always free, so it does not count.
int CountFreeDraws(Player& player) {
    const auto& state = player.State<Gachas>();
    int count = 0;
    // Each draw with a price of 0 in an open gacha adds 1 if its limit leaves room for another,
    // however many are left on it.
    for (const auto& gacha : GachaMaster::GetList())
        if (!gacha->IsNotInstantDecideGacha() && gacha->StartDate <= player.now && player.now <= gacha->EndDate &&
            gacha->IsValidAboutTutorial(player.data.TutorialPhase))
            for (const auto& draw : gacha->GetDraws())
                count += draw->StockAmount == 0 && IsWithinLimit(state, *draw);
    return count;
}

/// Gives a veteran some history: half-full gauges, and two completed steps in gachas with wheels.
void PrepareVeteran(Player& player, const VeteranPrepared&) {
    auto& state = player.State<Gachas>();
    for (const auto& gacha : GachaMaster::GetList()) {
        // Integer arithmetic: a maximum of 200 starts at 120. The other gauges below are likewise
        // left short of their end.
        if (const int max = gacha->MainBonus()->MaxValue; max > 0)
            state.bonusCounts[gacha->Id] = max * 3 / 5;
        if (gacha->RandomBonusMaxValue > 0)
            state.randomCounts[gacha->Id] = gacha->RandomBonusMaxValue * 2 / 3;
        if (gacha->SelectBonusMaxValue > 0)
            state.selectCounts[gacha->Id] = gacha->SelectBonusMaxValue * 4 / 5;
        if (const auto triggers = FesGachaBuffTriggerMaster::GetTriggers(*gacha); triggers.size() > 1)
            state.fesGauges[gacha->Id] = triggers[1]->TriggerAmount;
        if (gacha->Type == GachaType::StepUp)
            for (const auto& step : gacha->GetDraws()) {
                // Completes steps from the front until two effects are collected. Their draw
                // counts are set to the limit, because RequireLimit opens the next step only when
                // the earlier ones are used up.
                auto& collected = state.rouletteIds[gacha->Id];
                // A step without a wheel ends the loop at once, so step-up gachas that begin with
                // such a step keep their counts.
                if (step->RouletteTargetIds.empty() || collected.size() == 2)
                    break;
                state.drawCounts[step->Id] = step->DrawLimit;
                // The number collected so far is the index, so the first step takes its first
                // target and the second step its second.
                collected.push_back(step->RouletteTargetIds[collected.size()]);
            }
    }
    for (const auto& group : GachaExtraBonusGroupMaster::GetList())
        state.extraCounts[group->Id] = 25;
}

} // namespace

// Applies to step-up gachas alone, when each step has reached its limit. A step with a limit of 0
// is unlimited and keeps the gacha in use.
bool IsUsedUp(Player& player, const GachaMaster& gacha) {
    return gacha.Type == GachaType::StepUp && std::ranges::none_of(gacha.GetDraws(), [&](auto& step) {
               return IsWithinLimit(player.State<Gachas>(), *step);
           });
}

FEATURE(Gachas) {
    feature.Answer(&IGachaService::GetStatusAsync, GetStatus);
    feature.Answer(&IGachaService::DetailRateAsync, DescribeRates);
    feature.Answer(&IGachaService::GetAuditionCardsAsync, GetAuditionCards);
    feature.Answer(&IGachaService::DrawGachaAsync, Draw);
    feature.Answer(&IGachaService::SelectAuditionAsync, SelectAudition);
    feature.Answer(&IGachaService::ResetAuditionAsync, ResetAudition);
    feature.Answer(&IGachaService::DecideRerollableGachaAsync, DecideRerollable);
    feature.Answer(&IGachaService::CashBackAndResultAsync, CashBack);
    feature.Answer(&IGachaService::UpdateRemasterGachaPickedCardsAsync, Request);
    feature.Notify(NotificationType::FreeGacha, CountFreeDraws);
    feature.On<DayBegan>(ResetLimits);
    feature.On<CycleBegan>(BeginGachasAnew);
    feature.On<VeteranPrepared>(PrepareVeteran);
}

} // namespace LocalServer
