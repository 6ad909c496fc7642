/*
 * Reduces a deck's passive skills to one set of multipliers. The constructor filters the cards by
 * slot, values each active skill against the whole deck, and keeps the best per skill type in an
 * array indexed by that type. The multipliers and the text are then read from that array, where a
 * type without a card counts as 0.
 */
#include "client/data/live/PassiveSkillData.h"

#include "framework/helpers/EnumHelper.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/player/Card.h"

namespace Zav {
namespace {

struct Best {
    std::shared_ptr<Card> Card;
    float Value = 0;
    PassiveSkillMaster::Row Skill;
};

/// For some skill types a smaller value is better.
bool IsBetter(PassiveSkillType type, float value, float best) {
    // The best value starts at 0, which no positive value could undercut, so 0 means that nothing
    // has been found yet. Of 30 and then 20, the 30 is taken first and the 20 replaces it.
    if (type == PassiveSkillType::ScoreDownWithDamageCut || type == PassiveSkillType::TapHealing)
        return best == 0 || value < best;
    // The comparison is strict, so on a tie the earlier card stays, and a value of 0 or less is
    // never recorded.
    return value > best;
}

} // namespace

bool IsPassiveSkillActive(const Card& card, bool isSupport) {
    const PassiveSkillType type = card.Master()->PassiveSkillType();
    if (type == PassiveSkillType::None || !isSupport)
        return type != PassiveSkillType::None;
    // In a support slot only some skill types are active, and sympathy only once the card is stacked.
    return type >= PassiveSkillType::SupportableScoreUp && (!IsSympathy(type) || card.StackCount > 0);
}

float GetPassiveSkillValue(const Card& card, const PassiveSkillCards& deck) {
    const auto skill = card.Master()->PassiveSkill();
    // Support slots count too, and so does the card itself if it is in the deck.
    const bool isFavoured =
        skill && std::ranges::any_of(deck, [&](const auto& entry) {
            return entry.first->Master()->Character()->IsAnyOf(std::span(&skill->BonusCharacterId, 1));
        });
    return card.GetPassiveSkillValue() + (isFavoured ? skill->SubValue : 0);
}

PassiveSkillData::PassiveSkillData(const Cards& cards) {
    // The type's number is the index, so SympathyPlus must stay the highest type: at() throws
    // below for a larger one.
    std::array<Best, size_t(PassiveSkillType::SympathyPlus) + 1> bests;
    const auto bestOf = [&](PassiveSkillType type) -> const Best& { return bests[size_t(type)]; };

    for (const auto& [card, isSupport] : cards) {
        if (!IsPassiveSkillActive(*card, isSupport))
            continue;
        const auto skill = card->Master()->PassiveSkill();
        const float value = GetPassiveSkillValue(*card, cards);
        HasFeverSupport |= skill->Type == PassiveSkillType::FeverSupport;
        Best& best = bests.at(size_t(skill->Type));
        if (IsBetter(skill->Type, value, best.Value))
            best = {card, value, skill};
    }

    using enum PassiveSkillType;
    const auto value = [&](PassiveSkillType type) { return bestOf(type).Value; };
    const auto subValue = [&](PassiveSkillType type) { return bestOf(type).Skill ? bestOf(type).Skill->SubValue : 0; };
    const auto subValue2 = [&](PassiveSkillType type) {
        return bestOf(type).Skill ? bestOf(type).Skill->SubValue2 : 0;
    };
    FeverMultiplier = 1 + value(FeverBonus);
    // The floor keeps the gauge multiplier positive: a value of 1.2 would give -0.2 and yields
    // 0.01 instead.
    FeverGaugeMultiplier = std::max(0.01f, 1 - value(FeverSupport));
    // Effects of different types add up and are not multiplied: 0.2, 0.1 and a reduction of 0.05
    // give 1.25.
    ScoreMultiplier = 1 + value(ScoreUpWithDamage) + value(SupportableScoreUp) - value(ScoreDownWithDamageCut);
    AddScoreMultiplier = subValue(TapHealing);
    AssistMultiplier = 1 + value(AutoScoreUp);
    ManualMultiplier = 1 + value(ManualScoreUp);
    ComboBonusMultiplier = value(ComboBoostScoreUp);
    AddComboBonusMultiplier = subValue(ComboBoostScoreUp);
    ComboMinForAddComboBonus = subValue2(ComboBoostScoreUp);
    DamageMultiplier = 1 + subValue(ScoreUpWithDamage) - subValue(ScoreDownWithDamageCut);
    TapCountForHeal = Truncate(value(TapHealing));
    RecoveryValue = subValue2(TapHealing);
    SkillDurationMultiplier = 1 + value(SupportableSkillLonger);

    // The lines follow the numeric order of the types, not the order of the cards.
    for (const Best& best : bests)
        if (best.Card)
            Text += Format("{0}{1}{2}\u3000Lv.{3}", Text.empty() ? "" : "\n",
                           Zarodor::Helpers::EnumHelper::GetName(best.Skill->Type),
                           best.Card->Master()->Rarity()->GetStarsCountStringText(), best.Card->PassiveSkillLevel());
    if (Text.empty())
        Text = ToText(DefinedGameTextType::None);
}

} // namespace Zav
