#include "shared/events/GrowthMap.h"

#include "engine/core/Math.h"
#include "engine/core/Rounding.h"

#include <algorithm>
#include <numeric>

namespace Shared {

bool GrowthBlockEffect::IsMemberEffect() const {
    return EffectType >= GrowthBlockEffectType::HeartExp && EffectType <= GrowthBlockEffectType::AllExp;
}

bool GrowthBlockEffect::IsActionCardEffect() const {
    return EffectType == GrowthBlockEffectType::TrainingBonus || EffectType == GrowthBlockEffectType::LevelChange;
}

double GrowthBlockEffect::ToTrainingBonusValue() const {
    bool isTraining = EffectType == GrowthBlockEffectType::TrainingBonus;
    return isTraining && EffectTypeOperator == GrowthEffectTypeOperator::Rate ? 1 + EffectTypeValue / 10000.0 : 1;
}

int GrowthMember::TotalValue() const { return std::accumulate(Parameters.begin(), Parameters.end(), 0); }

std::shared_ptr<Card> GrowthMember::ToCard() const {
    if (CardId == 0)
        return nullptr;
    auto card = std::make_shared<Card>();
    card->Id = CardId;
    card->Level.Value = 1;
    card->SkillLevel.Value = SkillLevel;
    card->IllustType = CardIllustType::LimitBreak;
    card->OverwriteParameter = {Parameters, SkillId ? std::optional(SkillId) : std::nullopt};
    return card;
}

int GrowthActionCard::GetEffectValue(const BonusRates& rates, double growthTrainingBonus) const {
    if (IsEmpty())
        return 0;
    double value = EffectBaseValue * double(MoveCount) * growthTrainingBonus;
    for (int rate : {rates.SameCharacter, rates.Pickup, rates.Level})
        value *= 1 + rate / 10000.0;
    return Truncate(RoundHalfAwayFromZero(value));
}

std::vector<std::pair<int, int>> GetMemberCardParameters(const std::array<int, 3>& cardParameters, int count) {
    std::vector<std::pair<int, int>> parameters;
    for (int place = int(cardParameters.size()) - 1; place >= 0; --place)
        parameters.emplace_back(place, cardParameters[size_t(place)]);
    std::ranges::stable_sort(parameters, std::greater(), &std::pair<int, int>::second);
    parameters.resize(std::min(parameters.size(), size_t(std::max(count, 0))));
    return parameters;
}

} // namespace Shared
