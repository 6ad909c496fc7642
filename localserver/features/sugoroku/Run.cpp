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

/// Raises a card's rate, at most to the limits of the rate and of the total. Returns by how much.
int Grow(Card& card, int64_t amount) {
    const int highestRate = GetValue(CommonValueType::SugorokuUpRateMax);
    const int highestTotal = GetValue(CommonValueType::SugorokuUpParameterMax);
    const int before = card.SugorokuUpdateParameter ? card.SugorokuUpdateParameter->TotalValueUpRate : 0;
    int rate = int(std::min<int64_t>(before + amount, highestRate));
    while (rate > before && GetSugorokuTotal(card, rate - 1) >= highestTotal)
        --rate;
    if (rate <= before)
        return 0;
    auto& grown = GetSugorokuGrowth(card);
    grown.TotalValueUpRate = rate;
    grown.TotalValue = std::min(GetSugorokuTotal(card, rate), highestTotal);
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
    Require(runs.contains(mapId) && runs.at(mapId).HasBegun());
    return runs.at(mapId);
}

SugorokuBlockType GetBlockType(int mapId, const SugorokuRun& run) {
    const auto type = SugorokuMapLayoutMaster::Get({mapId, run.gridId})->Block()->BlockType;
    return type == SugorokuBlockType::Question ? run.questionBlockType : type;
}

// ---- cards

int GetSugorokuTotal(const Card& card, int rate) {
    const auto parameters = card.Master()->GetBaseMaxParameter(card.LimitBreakCount, rate / 100.0);
    return std::accumulate(parameters.begin(), parameters.end(), 0);
}

SugorokuCardUpdateParameter& GetSugorokuGrowth(Card& card) {
    if (!card.SugorokuUpdateParameter)
        card.SugorokuUpdateParameter = SugorokuCardUpdateParameter{.TotalValue = GetSugorokuTotal(card, 0)};
    return *card.SugorokuUpdateParameter;
}

// ---- the hand

SugorokuActionCard DealCard(Player& player, const SugorokuRun& run, int cardId) {
    SugorokuActionCard card;
    card.Id = cardId;
    card.IsNormal = true;
    card.MoveCount = player.world.dice.Between(1, MostSteps);
    std::vector<int> support(run.cardIds.begin() + SugorokuDeck::MainCardInDeckCount, run.cardIds.end());
    std::erase(support, 0);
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
    for (const auto& [id, bonus] : std::vector(run.bonuses.begin(), run.bonuses.end()))
        if (!bonus.IsValid(player.now))
            run.bonuses.erase(id);
    return run.bonuses;
}

std::vector<int> DrawBonus(Player& player, SugorokuRun& run) {
    auto& bonuses = GetBonuses(player, run);
    const auto candidates =
        SugorokuBonusMaster::Where([&](const auto& bonus) {
            return bonus->BonusTimeType != SugorokuBonusTimeType::Infinite || !bonuses.contains(bonus->Id);
        }).ToList();
    if (candidates.empty())
        return {};
    const auto drawn = player.world.dice.Pick(candidates);
    SugorokuBonus& bonus = bonuses[drawn->Id];
    const bool isTimed = drawn->BonusTimeType == SugorokuBonusTimeType::Time;
    bonus.BonusDataId = drawn->Id;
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
            percent += int64_t(bonus.BonusValue());
            answer.IsAppliedGrowthBonus = true;
            if (bonus.BonusTimeType() == SugorokuBonusTimeType::Once)
                --bonus.BonusRemainValue;
        }
    amount = amount * percent / 100 * (run.isSupported ? SupportPercent : 100) / 100;
    for (int slot = 0; slot < SugorokuDeck::MainCardInDeckCount; ++slot) {
        const auto found = player.data.Cards().find(run.cardIds.at(size_t(slot)));
        const int growth = found != player.data.Cards().end() ? Grow(*found->second, amount) : 0;
        if (growth == 0)
            continue;
        answer.PowerGrowthCards[found->first] = found->second;
        answer.PowerGrowth = std::max(answer.PowerGrowth, growth);
    }
    answer.Bonuses = GetBonuses(player, run);
    return answer;
}

// ---- turns

void EndTurn(const Player& player, SugorokuRun& run) {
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
    if (!player.data.Staminas.contains(StaminaCategory::SugorokuPoint))
        player.SetStamina(StaminaCategory::SugorokuPoint, StaminaManager::MaxCount(StaminaCategory::SugorokuPoint));
    return player.data.Staminas[StaminaCategory::SugorokuPoint];
}

SugorokuFreeTrialInfo GetFreeTrial(Player& player) {
    const SugorokuState& state = player.State<SugorokuState>();
    return {.IsFreeTrial = state.lapCount < GetValue(CommonValueType::SugorokuFreeTrialLapCount) &&
                           state.moveCount < GetValue(CommonValueType::SugorokuFreeTrialMoveCount),
            .LapCount = state.lapCount,
            .MoveCount = state.moveCount};
}

} // namespace LocalServer
