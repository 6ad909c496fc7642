/*
 * Orders card lists and answers questions about a card's replaced skill and its growth limits. The
 * limit checks compare totals and rates from the card's records with maximums from the common
 * value table.
 */
#include "client/data/player/CardExtension.h"

#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"

#include <numeric>

namespace Zav {
namespace {

// Adds up the card's maximum parameters at its current limit break count, raised by `upRate`.
int GetTotal(const Card& card, double upRate) {
    const auto parameters = card.Master()->GetBaseMaxParameter(card.LimitBreakCount, upRate);
    return std::accumulate(parameters.begin(), parameters.end(), 0);
}

} // namespace

void OrderByLatestCharacterId(std::vector<CardMaster::Row>& cards, SortDirection direction) {
    auto key = [](const CardMaster::Row& card) {
        return std::tuple(card->Character()->CharacterId(), card->Rarity()->Value, card->DebutOrder, card->Id);
    };
    if (direction == SortDirection::Ascending)
        std::ranges::stable_sort(cards, {}, key);
    else
        std::ranges::stable_sort(cards, std::greater(), key);
}

// The board game's record takes precedence. A missing id or one of 0 counts as no skill, so 0
// there and 12 in `OverwriteParameter` gives 12.
std::optional<int> GetOverwriteSkillId(const Card& card) {
    if (card.SugorokuUpdateParameter && card.SugorokuUpdateParameter->SkillId.value_or(0) > 0)
        return card.SugorokuUpdateParameter->SkillId;
    if (card.OverwriteParameter && card.OverwriteParameter->SkillId.value_or(0) > 0)
        return card.OverwriteParameter->SkillId;
    return std::nullopt;
}

bool IsSugorokuReachLimitParameter(const Card& card) {
    return GetTotal(card, 0) >= GetValue(CommonValueType::SugorokuUpParameterMax) ||
           IsSugorokuReachLimitTotalValue(card) || IsSugorokuReachLimitTotalValueUpRate(card);
}

bool IsSugorokuReachLimitTotalValue(const Card& card) {
    auto& grown = card.SugorokuUpdateParameter;
    // Takes the larger of the recorded total and the one calculated with the recorded rate: 900
    // and 950 give 950. Without a record, the total at a rate of 0 decides.
    const int total = std::max(grown ? grown->TotalValue : 0, GetTotal(card, grown ? grown->UpRateToDouble() : 0));
    return total >= GetValue(CommonValueType::SugorokuUpParameterMax);
}

bool IsSugorokuReachLimitTotalValueUpRate(const Card& card) {
    return card.SugorokuUpdateParameter &&
           card.SugorokuUpdateParameter->TotalValueUpRate >= GetValue(CommonValueType::SugorokuUpRateMax);
}

} // namespace Zav
