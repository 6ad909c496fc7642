/*
 * Carries out the shared rules of a board game run: checking that it may be played, dealing action
 * cards, keeping bonuses, growing cards and ending a turn. The functions change the SugorokuRun in
 * the player's state, and the cards, in place through references. Growth passes from GrowMembers,
 * which scales the amount, through Grow, which caps it, to SetRate, which writes it to the card.
 * GetRate has to read a card before SetRate does its work, because SetRate removes the SD card's
 * overwrite. Bonuses pass through GetBonuses, which drops those that are no longer valid, before
 * they are drawn, applied or reported.
 */
#include "localserver/features/sugoroku/Run.h"

#include "localserver/game/Events.h"
#include "localserver/game/Refusal.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/Term.h"

#include <numeric>

namespace LocalServer {
namespace {

constexpr int SupportPercent = 150; ///< of the growth after a card with a support member
constexpr int SupportChance = 25;
constexpr int MostSteps = 6;

template <class T> int Sum(const T& parameters) { return std::accumulate(parameters.begin(), parameters.end(), 0); }

/// The total power of a fully grown card that the board game has raised by so many hundredths of a percent.
int GetTotal(const Card& card, int rate) {
    // The master takes percent, so a rate of 250 is passed as 2.5.
    return Sum(card.Master()->GetBaseMaxParameter(card.LimitBreakCount, rate / 100.0));
}

/// By how many hundredths of a percent the board game has raised a card. What an SD card of the growth event has
/// changed counts as the lowest rate with which the card becomes no weaker.
int GetRate(const Player& player, const Card& card) {
    int rate = card.SugorokuUpdateParameter ? card.SugorokuUpdateParameter->TotalValueUpRate : 0;
    if (!card.OverwriteParameter)
        return rate;
    // Raises the rate, never lowers it, until the card's own total covers the replaced one. The
    // division rounds up: with 7000 of its own against 7100, (7102 - 7000) * 10000 / 7000 = 145.7
    // becomes 146. Rounding down three parameters loses less than 3 in all, so a margin of 2 is
    // enough for whole numbers.
    const auto cover = [&](int own, int replaced) {
        constexpr int Rounding = 2; // each of the three parameters is rounded down
        if (replaced > own && own > 0)
            rate = std::max(rate, int((int64_t(replaced + Rounding - own) * 10'000 + own - 1) / own));
    };
    cover(GetTotal(card, 0), Sum(card.OverwriteParameter->Parameters));
    // The player may have trained one parameter more than the others.
    Card replaced = card;
    // Works on the copy, so the player's card keeps its growth.
    replaced.SugorokuUpdateParameter.reset(); // the SD card would not count
    cover(Sum(card.GetParametersWithoutOverwrite(player.data)), Sum(replaced.GetParameters(player.data)));
    return rate;
}

/// The rate includes what an SD card has changed. Its skill stays, unless the card has one from the board.
SugorokuCardUpdateParameter& SetRate(Card& card, int rate) {
    if (!card.SugorokuUpdateParameter)
        card.SugorokuUpdateParameter.emplace();
    auto& growth = *card.SugorokuUpdateParameter;
    growth.TotalValueUpRate = rate;
    // The total is derived from the rate and has to be set along with it. It stops at the maximum
    // even if the rate would give more.
    growth.TotalValue = std::min(GetTotal(card, rate), GetValue(CommonValueType::SugorokuUpParameterMax));
    // Takes the overwrite off the card in any case, but hands its skill over only where the board
    // has not given one.
    if (const auto replaced = std::exchange(card.OverwriteParameter, std::nullopt); replaced && !growth.SkillId)
        growth.SkillId = replaced->SkillId;
    return growth;
}

/// Raises a card's rate, at most to the limits of the rate and of the total. Returns by how much.
int Grow(const Player& player, Card& card, int64_t amount) {
    const int highestRate = GetValue(CommonValueType::SugorokuUpRateMax);
    const int highestTotal = GetValue(CommonValueType::SugorokuUpParameterMax);
    // Includes what an SD card has changed, so growth is added on top of that.
    const int before = GetRate(player, card);
    // The sum is 64 bits wide and is limited before it is narrowed, so a large amount cannot
    // overflow the rate.
    int rate = int(std::min<int64_t>(before + amount, highestRate));
    // Goes back to the lowest rate that reaches the highest total, so no rate is wasted above it.
    // From 500 with 200 to add, if 620 is the first rate to reach the total, the loop stops there
    // and the growth is 120.
    while (rate > before && GetTotal(card, rate - 1) >= highestTotal)
        --rate;
    // Also taken when the card was already at or above a limit. The card then stays untouched,
    // with its overwrite.
    if (rate <= before)
        return 0;
    SetRate(card, rate);
    return rate - before;
}

} // namespace

SugorokuMapMaster::Row RequireSugorokuMap(const Player& player, int mapId) {
    auto map = SugorokuMapMaster::Get(mapId);
    Require(IsValidTerm(*map, player.now), ApiStatusCode::SugorokuMapTermNotValid);
    return map;
}

SugorokuRun& RequireRun(Player& player, int mapId) {
    RequireSugorokuMap(player, mapId);
    auto& runs = player.State<SugorokuState>().runs;
    // A run can be stored before it has begun, so its presence alone is not enough.
    Require(runs.contains(mapId) && runs.at(mapId).HasBegun());
    return runs.at(mapId);
}

SugorokuBlockType GetBlockType(int mapId, const SugorokuRun& run) {
    const auto type = SugorokuMapLayoutMaster::Get({mapId, run.gridId})->Block()->BlockType;
    // Until the question has been resolved this is None, to which EndTurn resets it.
    return type == SugorokuBlockType::Question ? run.questionBlockType : type;
}

// ---- cards

SugorokuCardUpdateParameter& ConvertToSugoroku(const Player& player, Card& card) {
    return SetRate(card, GetRate(player, card));
}

// ---- the hand

SugorokuActionCard DealCard(Player& player, const SugorokuRun& run, int cardId) {
    SugorokuActionCard card;
    card.Id = cardId;
    card.IsNormal = true;
    card.MoveCount = player.world.dice.Between(1, MostSteps);
    // The slots behind the main cards hold the support members. The deck must have at least the
    // main slots, or the range would be invalid.
    std::vector<int> support(run.cardIds.begin() + SugorokuDeck::MainCardInDeckCount, run.cardIds.end());
    std::erase(support, 0);
    // Without support members the card stays a normal one, and the dice are not asked.
    if (!support.empty() && player.world.dice.Chance(SupportChance)) {
        card.IsNormal = false;
        card.CardId = player.world.dice.Pick(support);
    }
    return card;
}

void DealHand(Player& player, SugorokuRun& run) {
    run.hand.clear();
    for (int id = 1; id <= SugorokuActionCardBase::HandCardCount; ++id)
        run.hand.push_back(DealCard(player, run, id));
}

// ---- bonuses

OrderedMap<int, SugorokuBonus>& GetBonuses(const Player& player, SugorokuRun& run) {
    // Walks over a copy, because erasing from the map during the loop would invalidate its
    // iterator.
    for (const auto& [id, bonus] : std::vector(run.bonuses.begin(), run.bonuses.end()))
        if (!bonus.IsValid(player.now))
            run.bonuses.erase(id);
    return run.bonuses;
}

std::vector<int> DrawBonus(Player& player, SugorokuRun& run) {
    auto& bonuses = GetBonuses(player, run);
    const auto candidates =
        SugorokuBonusMaster::Where([&](const auto& bonus) {
            // A bonus without an end is not drawn again while the run has it. The others may be,
            // which extends them.
            return bonus->BonusTimeType != SugorokuBonusTimeType::Infinite || !bonuses.contains(bonus->Id);
        }).ToList();
    if (candidates.empty())
        return {};
    const auto drawn = player.world.dice.Pick(candidates);
    SugorokuBonus& bonus = bonuses[drawn->Id];
    const bool isTimed = drawn->BonusTimeType == SugorokuBonusTimeType::Time;
    bonus.BonusDataId = drawn->Id;
    // Counted bonuses add up: 3 left and 5 drawn make 8. A timed one instead starts its minutes
    // again from now.
    bonus.BonusRemainValue += isTimed ? 0 : drawn->BonusTimeValue;
    bonus.BonusStartDate = player.now;
    bonus.BonusEndDate = isTimed ? player.now.AddMinutes(drawn->BonusTimeValue) : DateTime(2100, 1, 1);
    return {drawn->Id};
}

SugorokuMemberGrowthResponse GrowMembers(Player& player, SugorokuRun& run, int64_t amount, SugorokuBonusType type) {
    SugorokuMemberGrowthResponse answer;
    int64_t percent = 100;
    for (auto& [id, bonus] : GetBonuses(player, run))
        if (bonus.BonusType() == type || bonus.BonusType() == SugorokuBonusType::GrowthTimesBonus) {
            // Percentages of several bonuses are added, not multiplied with each other.
            percent += int64_t(bonus.BonusValue());
            answer.IsAppliedGrowthBonus = true;
            if (bonus.BonusTimeType() == SugorokuBonusTimeType::Once)
                --bonus.BonusRemainValue;
        }
    // With an amount of 200 and bonuses of 50 and 30 percent, 200 * 180 / 100 = 360, and a support
    // member makes it 540. Multiplying before dividing keeps the fractions small that are cut off.
    amount = amount * percent / 100 * (run.isSupported ? SupportPercent : 100) / 100;
    for (int slot = 0; slot < SugorokuDeck::MainCardInDeckCount; ++slot) {
        const auto found = player.data.Cards().find(run.cardIds.at(size_t(slot)));
        const int growth = found != player.data.Cards().end() ? Grow(player, *found->second, amount) : 0;
        if (growth == 0)
            continue;
        answer.PowerGrowthCards[found->first] = found->second;
        // Members may grow by different amounts when one meets a limit, so the largest growth is
        // reported.
        answer.PowerGrowth = std::max(answer.PowerGrowth, growth);
    }
    // Checks the bonuses again, because the loop above may have used some up.
    answer.Bonuses = GetBonuses(player, run);
    return answer;
}

// ---- turns

void EndTurn(const Player& player, SugorokuRun& run) {
    // Counts the move before the bonuses are checked, so that one which ends with this move is
    // gone before the next.
    for (auto& [id, bonus] : run.bonuses)
        if (bonus.BonusTimeType() == SugorokuBonusTimeType::MoveCount)
            --bonus.BonusRemainValue;
    GetBonuses(player, run);
    run.status = SugorokuStatusFlag::None;
    run.questionBlockType = SugorokuBlockType::None;
    run.lives.clear();
    run.isLiveWon = false;
    run.handicapBonus = 0;
}

const Stamina& GetSugorokuPoints(Player& player) {
    // Only a missing entry is filled. Points that were spent down to 0 still have their entry and
    // stay at 0.
    if (!player.data.Staminas.contains(StaminaCategory::SugorokuPoint))
        player.SetStamina(StaminaCategory::SugorokuPoint, StaminaManager::MaxCount(StaminaCategory::SugorokuPoint));
    return player.data.Staminas[StaminaCategory::SugorokuPoint];
}

SugorokuFreeTrialInfo GetFreeTrial(Player& player) {
    const SugorokuState& state = player.State<SugorokuState>();
    // The trial ends as soon as either count reaches its limit.
    return {.IsFreeTrial = state.lapCount < GetValue(CommonValueType::SugorokuFreeTrialLapCount) &&
                           state.moveCount < GetValue(CommonValueType::SugorokuFreeTrialMoveCount),
            .LapCount = state.lapCount,
            .MoveCount = state.moveCount};
}

} // namespace LocalServer
