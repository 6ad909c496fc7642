/*
 * Calculates what members and action cards are worth in the growth event and describes the effects
 * of its blocks. An owner's card becomes a `GrowthMember` or `GrowthActionCard`, plain values that
 * can be turned back into a card or looked up again by id. Field effects are reduced to one
 * training factor, which the caller passes to `GetEffectValue` together with the event's bonus
 * row. Rates are ten-thousandths throughout, and a `CardId` of 0 marks an empty slot.
 */
#include "shared/events/GrowthMap.h"

#include "engine/core/Math.h"
#include "engine/core/Rounding.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/GrowthActionCardLevelValueMaster.h"
#include "shared/masters/GrowthActionCardParameterCountMaster.h"
#include "shared/masters/GrowthActionCardValueMaster.h"
#include "shared/masters/GrowthMasters.h"
#include "shared/masters/GrowthSpecificBonusMaster.h"

#include <algorithm>
#include <numeric>

namespace Shared {
namespace {

/// Everything that shows or judges a member ignores what its owner has raised.
constexpr std::array FirstLevels = {1, 1, 1};

// By how much an event increases the effect of an action card, in ten-thousandths.

int PickupRate(const GrowthActionCard& action, const GrowthSpecificBonusMaster* bonus) {
    return bonus && std::ranges::find(bonus->CardIds, action.CardId) != bonus->CardIds.end() ? bonus->BonusRate : 0;
}

int SameCharacterRate(const GrowthActionCard& action, const GrowthMember& member,
                      const GrowthSpecificBonusMaster* bonus) {
    auto characterOf = [](int cardId) { return CardMaster::Get(cardId)->Character()->CharacterId(); };
    // The conditions run from left to right, so no character is looked up without a bonus row or
    // for an empty slot.
    bool isSame = bonus && member.CardId > 0 && characterOf(member.CardId) == characterOf(action.CardId);
    return isSame ? bonus->SameCharacterBonusRate : 0;
}

} // namespace

bool GrowthBlockEffect::IsMemberEffect() const {
    // Relies on the order of the enum: whatever lies between `HeartExp` and `AllExp` counts as a
    // member effect, including kinds inserted there later.
    return EffectType >= GrowthBlockEffectType::HeartExp && EffectType <= GrowthBlockEffectType::AllExp;
}

bool GrowthBlockEffect::IsActionCardEffect() const {
    return EffectType == GrowthBlockEffectType::TrainingBonus || EffectType == GrowthBlockEffectType::LevelChange;
}

double GrowthBlockEffect::ToTrainingBonusValue() const {
    bool isTraining = EffectType == GrowthBlockEffectType::TrainingBonus;
    // A rate of 2500 gives 1.25 and one of -2500 gives 0.75. A training bonus with another
    // operator leaves the factor at 1.
    return isTraining && EffectTypeOperator == GrowthEffectTypeOperator::Rate ? 1 + EffectTypeValue / 10000.0 : 1;
}

double GetTrainingBonus(std::span<const GrowthFieldEffect> effects) {
    const auto rate = [](const GrowthFieldEffect& effect) { return effect.Detail.ToTrainingBonusValue(); };
    // Effects do not add up: factors of 1.2 and 1.5 give 1.5. Effects of other kinds take part as
    // 1, so a factor below 1 comes out only if all effects are below 1. The check for an empty
    // list must stay, because `max` needs at least one element.
    return effects.empty() ? 1 : rate(std::ranges::max(effects, {}, rate));
}

std::string GrowthBlockEffect::GetEffectDescription(int extraValue, int enableTurn) const {
    using Text = DefinedGameTextType;
    std::string text;
    if (EffectType == GrowthBlockEffectType::BlockChange) {
        text = ToText(Text::GrowthEffectBlockChange);
    } else if (IsMemberEffect() || IsActionCardEffect()) {
        auto card = CardMaster::GetOrDefault(extraValue);
        const auto whose = card ? card->GetCardAndCharacterName()
                                : ToText(IsMemberEffect() ? Text::GrowthEffectMembers : Text::GrowthEffectActionCards);
        // The sign is dropped because the up or down text already expresses it. Converting before
        // `abs` keeps even the lowest int in range.
        const double size = std::abs(double(EffectTypeValue));
        // Dividing ten-thousandths by 100 gives percent, so 1500 becomes 15.
        const auto amount =
            EffectTypeOperator == GrowthEffectTypeOperator::Rate ? Format("{0}%", size / 100) : Format("{0}", size);
        text = Format(IsBuff() ? Text::GrowthEffectUp : Text::GrowthEffectDown, whose,
                      Zarodor::Helpers::EnumHelper::GetName(EffectType), amount);
    }
    // Kinds of effects without a text stay empty even if they have a duration, so callers never
    // get a bare number of turns.
    return enableTurn > 0 && !text.empty() ? Format(Text::GrowthEffectForTurns, text, enableTurn) : text;
}

GrowthMember GrowthMember::FromCard(const Card* card) {
    // An empty slot still has three parameters, all zero, where a default `GrowthMember` would
    // have none.
    if (!card || card->Id == 0)
        return {.Parameters = {0, 0, 0}};
    const auto parameters = card->GetParameters(FirstLevels);
    return {card->Id, {parameters.begin(), parameters.end()}, card->Master()->SkillId, card->SkillLevel.Value};
}

std::vector<GrowthUnlockMaster::Row> GetGrowthOffers(int eventId) {
    return GrowthUnlockMaster::Where([=](const GrowthUnlockMaster::Row& row) {
               return std::ranges::find(row->EventIds, eventId) != row->EventIds.end();
           })
        .ToList();
}

int GetSDCardBorder(int cardId) {
    // The border goes through `FromCard` so that it is measured on the same first-level parameters
    // as the members compared with it.
    const auto card = Card::CreatePerfectCard(cardId, false, CardIllustType::MaxLimitBreak);
    return GrowthMember::FromCard(card.get()).TotalValue();
}

bool CanTakeSDCard(const Card& card) {
    // A card without board game data counts as not raised.
    const bool isRaised = card.SugorokuUpdateParameter && card.SugorokuUpdateParameter->TotalValueUpRate > 0;
    return !card.CanLevelUp() && !card.CanLimitBreak() && !isRaised;
}

int GrowthMember::TotalValue() const { return std::accumulate(Parameters.begin(), Parameters.end(), 0); }

std::shared_ptr<Card> GrowthMember::ToCard() const {
    if (CardId == 0)
        return nullptr;
    auto card = Card::CreateMinimumCard(CardId, CardIllustType::LimitBreak);
    card->SkillLevel.Value = SkillLevel;
    // The parameters replace those of the minimum card. A `SkillId` of 0 is passed as no override
    // rather than as a skill with that id.
    card->OverwriteParameter = {Parameters, SkillId ? std::optional(SkillId) : std::nullopt};
    return card;
}

GrowthActionCard GrowthActionCard::CreateGrowthActionCard(int cardId, const IParameterCalculable& owner) {
    GrowthActionCard action{.CardId = cardId, .Level = 1, .MoveCount = 1};
    if (auto card = action.Card(owner)) {
        // A card with a `StackCount` of 3 starts at level 4.
        action.Level = card->StackCount + 1;
        // Without a row for the card's level the base value stays 0, and the effect value with it.
        if (auto value = GrowthActionCardValueMaster::GetOrDefault(card->Level.Value))
            action.EffectBaseValue = value->Value;
    }
    return action;
}

std::shared_ptr<Card> GrowthActionCard::Card(const IParameterCalculable& owner) const {
    return Zarodor::Extensions::GetOrDefault(owner.Cards(), CardId);
}

// The empty member and the null bonus row make both event rates 0, so only the base value, the
// moves and the level's rate count.
int GrowthActionCard::GetEffectValue() const { return GetEffectValue({}, nullptr, 1); }

int GrowthActionCard::GetEffectValue(const GrowthMember& targetMember, const GrowthSpecificBonusMaster* bonusMaster,
                                     double growthTrainingBonus) const {
    if (IsEmpty())
        return 0;
    auto level = GrowthActionCardLevelValueMaster::GetOrDefault(Level);
    // Factors multiply and are not rounded in between. A base of 100 with 2 moves and a training
    // factor of 1.2 makes 240; rates of 1000, 5000 and 2000 turn it into 264, 396 and 475.2, which
    // ends as 475.
    double value = EffectBaseValue * double(MoveCount) * growthTrainingBonus;
    for (int rate :
         {level ? level->Rate : 0, PickupRate(*this, bonusMaster), SameCharacterRate(*this, targetMember, bonusMaster)})
        value *= 1 + rate / 10000.0;
    return Truncate(RoundHalfAwayFromZero(value));
}

EventSpecificBonusMaster::MatchType
GrowthActionCard::ConvertSpecificBonusToMatchType(std::span<const GrowthMember> members,
                                                  const GrowthSpecificBonusMaster* bonusMaster) const {
    using MatchType = EventSpecificBonusMaster::MatchType;
    if (IsEmpty())
        return MatchType::None;
    // Uses the same rates as `GetEffectValue`, so a card is highlighted only if the event gives it
    // a positive rate. One matching member is enough.
    bool shines = PickupRate(*this, bonusMaster) > 0 || std::ranges::any_of(members, [&](auto& member) {
                      return SameCharacterRate(*this, member, bonusMaster) > 0;
                  });
    return shines ? MatchType::Character : MatchType::None;
}

std::vector<std::pair<int, int>> GrowthActionCard::GetMemberCardParameters(const IParameterCalculable& owner) const {
    auto card = Card(owner);
    // The rarity of the card decides how many parameters it trains. Without the card or a row for
    // its rarity the list is empty.
    auto count = card ? GrowthActionCardParameterCountMaster::GetOrDefault(card->Master()->RarityId) : nullptr;
    if (!count)
        return {};
    std::vector<std::pair<int, int>> parameters;
    for (int position = 0; int value : card->GetParameters(owner))
        parameters.emplace_back(position++, value);
    // Sorts by value and then by index, both descending, so the later parameter wins a tie: values
    // 80, 90, 90 with a count of 2 give indexes 2 and 1.
    std::ranges::sort(parameters, std::greater(),
                      [](auto& parameter) { return std::pair(parameter.second, parameter.first); });
    // The upper limit keeps `resize` from adding zero pairs, and the lower one keeps a negative
    // count from becoming a huge size.
    parameters.resize(std::min(parameters.size(), size_t(std::max(count->Value, 0))));
    return parameters;
}

} // namespace Shared
