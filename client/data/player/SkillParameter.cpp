/*
 * Works out what a card's skill does at its level and puts that into texts. The constructor picks
 * the skill row, scales duration and recovery by level, and adds the team bonus to the score rate;
 * the other methods read these values or the bonus lists of the row. Values.ScoreUpRate therefore
 * includes the team bonus, while the description shows the row's own rate and lists the bonuses
 * apart. Effect names also serve as keys, since GetSugorokuSkillValueText finds an effect by its
 * name.
 */
#include "client/data/player/SkillParameter.h"

#include "client/data/OneLine.h"
#include "engine/core/Rounding.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/Card.h"

#include <numeric>

namespace Zav {
namespace {

// Rate lists may be shorter than the index asked for; a missing entry counts as 0.
int At(const std::vector<int>& rates, size_t index) { return index < rates.size() ? rates[index] : 0; }
int Sum(const std::vector<int>& rates) { return std::accumulate(rates.begin(), rates.end(), 0); }

// An overwrite on the card wins over a sugoroku update, and either wins over the card's master
// row. Without any of them the result is 0.
int GetSkillId(const Card& card, const CardMaster* master) {
    if (card.OverwriteParameter && card.OverwriteParameter->SkillId)
        return *card.OverwriteParameter->SkillId;
    if (card.SugorokuUpdateParameter && card.SugorokuUpdateParameter->SkillId)
        return *card.SugorokuUpdateParameter->SkillId;
    return master ? master->SkillId : 0;
}

/// The score bonus from the other main cards.
int GetBonusRate(const SkillMaster& skill, const CardMaster& owner, std::span<const int> mainCardIds) {
    int rate = 0;
    size_t others = 0, sameUnit = 0, sameAttribute = 0;
    const int unitId = owner.Character()->LatestUnit()->Id;
    for (int id : mainCardIds)
        if (auto card = CardMaster::GetOrDefault(id)) {
            auto character = card->Character();
            // This runs before the owner is skipped, so an owner listed among the main cards can
            // earn group bonuses too; it is left out only of the unit and attribute counts. Each
            // matching entry adds its rate, so several cards can add the same one.
            for (size_t i = 0; i < skill.GroupBonusCharacterIds.size(); ++i)
                if (character->IsAnyOf({&skill.GroupBonusCharacterIds[i], 1}))
                    rate += At(skill.GroupBonusRates, i);
            if (id == owner.Id)
                continue;
            ++others;
            sameUnit += character->LatestUnit()->Id == unitId;
            sameAttribute += card->AttributeId == owner.AttributeId;
        }
    // A partial match reads the first rate, and a match of all other cards the second. With three
    // others and rates of 10 and 30, two of the same unit give 10 and three give 30. No match
    // gives 0, which also covers a team without others. Ids without a card row were not counted.
    auto match = [&](const std::vector<int>& rates, size_t same) { return same ? At(rates, same == others) : 0; };
    return rate + match(skill.UnitBonusRates, sameUnit) + match(skill.AttributeBonusRates, sameAttribute);
}

} // namespace

SkillParameter::SkillParameter(const Card& card, std::span<const int> mainCardIds, std::optional<int> skillId)
    : _card(CardMaster::GetOrDefault(card.Id)) {
    // An explicit skillId wins over everything the card says. The row is dereferenced from here
    // on, so the id must lead to one.
    _master = SkillMaster::Get(skillId.value_or(GetSkillId(card, _card.get())));
    auto highest = _card ? _card->MaxSkillExpMaster() : nullptr;
    const int steps = highest ? highest->Level - 1 : 0;
    // Level 1 gives 0 and the highest level gives 1: level 3 of 5 is 2 / 4 = 0.5. Without a card
    // row, or with a single level, it is 0 and the skill keeps its minimum values.
    const float grown = steps > 0 ? std::clamp(float(card.SkillLevel.Value - 1) / float(steps), 0.f, 1.f) : 0;
    // A maximum below the minimum is raised to it, so such a row does not shrink with the level.
    // From 4 to 8, half grown gives 6.
    auto at = [=](float least, float most) { return least + (std::max(most, least) - least) * grown; };

    Seconds = at(_master->MinSeconds, _master->MaxSeconds);
    Values.RecoveryValue = Truncate(at(float(_master->MinRecoveryValue), float(_master->MaxRecoveryValue)));
    Values.ComboSupportCount = _master->ComboSupportCount;
    // The team bonus needs the card's row, because it compares the other cards with its unit and
    // attribute.
    Values.ScoreUpRate = _master->ScoreUpRate + (_card ? GetBonusRate(*_master, *_card, mainCardIds) : 0);
    Values.PerfectScoreUpRate = _master->PerfectScoreUpRate;
    Values.DamageDownRate = _master->DamageDownRate;
    Values.EnemyScoreUpRate = _master->EnemyScoreUpRate;
    Values.TensionDownValue = _master->TensionDownValue;
    Values.SkillEffectDownRate = _master->SkillEffectDownRate;
    Values.SkillTimeDownRate = _master->SkillTimeDownRate;
}

std::string SkillParameter::Description() const {
    using Text = DefinedGameTextType;
    std::vector<std::string> lines;
    auto add = [&](std::string line) { lines.push_back(std::move(line)); };
    const SkillMaster& skill = *_master;
    // Recovery with damage reduction gets one joint text with the duration; recovery alone is
    // shown without one.
    if (Values.RecoveryValue > 0)
        add(Values.DamageDownRate > 0 ? Format(Text::TensionGuardDescription, Values.RecoveryValue, Seconds)
                                      : Format(Text::RecoverTensionDescription, Values.RecoveryValue));
    if (Values.ComboSupportCount > 0)
        add(Format(Text::ComboSupportCountDescription, Values.ComboSupportCount));
    // This uses the row's rate and not Values.ScoreUpRate, which already contains the team bonus.
    // The bonuses have their own lines below and would otherwise be shown twice.
    if (skill.ScoreUpRate > 0) {
        add(Format(Text::ScoreUpDescription, skill.ScoreUpRate, Seconds));
        // The group bonus is described only for a skill without unit rates. Its characters are
        // shown as the short names of their latest units, each unit once, in the order of the
        // character list.
        if (skill.UnitBonusRates.empty() && !skill.GroupBonusCharacterIds.empty()) {
            std::vector<std::string> units;
            for (auto& character : CharacterMaster::GetList())
                if (std::ranges::find(skill.GroupBonusCharacterIds, character->CharacterId()) !=
                    skill.GroupBonusCharacterIds.end())
                    if (auto name = character->LatestUnit()->ShortName; std::ranges::find(units, name) == units.end())
                        units.push_back(name);
            const std::string comma = ToText(Text::CommaSymbol);
            // The list also ends with a comma, so the last unit is followed by one like the
            // others.
            add(Format(Text::ScoreUpBonusDescription, Join(units, comma) + comma, Sum(skill.GroupBonusRates)));
        }
    }
    // The two numbers are the rates for a partial and a full match, as in GetBonusRate. The unit
    // can be named only if the card has a row.
    if (auto& rates = skill.UnitBonusRates; !rates.empty())
        add(_card ? Format(Text::ScoreUpUnitBonusDescription, _card->Character()->LatestUnit()->ShortName, At(rates, 0),
                           At(rates, 1))
                  : Format(Text::ScoreUpUnitBonusDefaultDescription, At(rates, 0), At(rates, 1)));
    if (auto& rates = skill.AttributeBonusRates; !rates.empty())
        add(_card ? Format(Text::ScoreUpAttributeBonusDescription, _card->Attribute()->Name, At(rates, 0), At(rates, 1))
                  : Format(Text::ScoreUpAttributeBonusDefaultDescription, At(rates, 0), At(rates, 1)));
    if (Values.PerfectScoreUpRate > 0)
        add(Format(Text::PerfectScoreUpDescription, Values.PerfectScoreUpRate, Seconds));
    // What opponents do:
    if (Values.EnemyScoreUpRate > 0)
        add(Format("Their score rises by {0}%", Values.EnemyScoreUpRate));
    if (Values.TensionDownValue > 0)
        add(Format("Your tension drops by {0}", Values.TensionDownValue));
    if (Values.SkillEffectDownRate > 0)
        add(Format("Your next skill is {0}% weaker", Values.SkillEffectDownRate));
    if (Values.SkillTimeDownRate > 0)
        add(Format("Your next skill is {0}% shorter", Values.SkillTimeDownRate));
    return Join(lines, "\n");
}

std::vector<SkillType> SkillParameter::GetSkillTypes() const {
    using enum SkillType;
    std::vector<SkillType> types;
    const auto add = [&](SkillType type, bool hasIt) {
        if (hasIt)
            types.push_back(type);
    };
    add(ScoreUp, Values.ScoreUpRate > 0);
    // The link value comes from the row alone, so the effect is listed even if no main card earns
    // the bonus.
    add(LinkUp, Values.ScoreUpRate > 0 && GetLinkScoreUpValue() > 0);
    add(ComboSupport, Values.ComboSupportCount > 0);
    add(Recovery, Values.RecoveryValue > 0);
    add(PerfectScoreUp, Values.PerfectScoreUpRate > 0);
    // The match effects also depend only on the row's rates, not on the current team.
    add(UnitMatchScoreUp, Sum(_master->UnitBonusRates) > 0);
    add(AttributeMatchScoreUp, Sum(_master->AttributeBonusRates) > 0);
    return types;
}

// The three cases have texts of their own, and other types use the display name of the enum value.
// Line breaks are kept here; GetSkillName is the one that removes them.
std::string SkillParameter::GetBrokenSkillName(SkillType type) const {
    switch (type) {
    case SkillType::LinkUp:
        return ToText(DefinedGameTextType::LinkScoreUpName);
    case SkillType::UnitMatchScoreUp:
        return ToText(DefinedGameTextType::UnitMatchScoreUpName);
    case SkillType::AttributeMatchScoreUp:
        return ToText(DefinedGameTextType::AttributeMatchScoreUpName);
    default:
        break;
    }
    std::string name = NamesOf(type).Find(int64_t(type))->displayName;
    // This suffix makes the name longer than the display name, which is why
    // GetSugorokuSkillValueText compares only the beginning.
    if (type == SkillType::Recovery && Values.DamageDownRate > 0)
        name += ToText(DefinedGameTextType::RecoveryAndGuardName);
    return name;
}

std::string SkillParameter::GetSkillName(SkillType type) const { return ToOneLine(GetBrokenSkillName(type)); }

std::vector<std::string> SkillParameter::GetSkillNames() const {
    std::vector<std::string> names;
    for (SkillType type : GetSkillTypes())
        names.push_back(GetBrokenSkillName(type));
    return names;
}

// Expects a name as GetSkillNames returns it, line breaks included. The exact comparisons run
// first, so the looser prefix test sees only names that none of them took.
std::string SkillParameter::GetSugorokuSkillValueText(std::string_view name) const {
    if (name == ToText(DefinedGameTextType::LinkScoreUpName))
        return GetLinkScoreUpUnitText();
    if (name == ToText(DefinedGameTextType::UnitMatchScoreUpName))
        return GetParameterUnitText(SkillType::UnitMatchScoreUp);
    if (name == ToText(DefinedGameTextType::AttributeMatchScoreUpName))
        return GetParameterUnitText(SkillType::AttributeMatchScoreUp);
    for (SkillType type : {SkillType::ScoreUp, SkillType::ComboSupport, SkillType::Recovery, SkillType::PerfectScoreUp})
        if (name.starts_with(NamesOf(type).Find(int64_t(type))->displayName))
            return GetParameterUnitText(type);
    return "";
}

int SkillParameter::GetParameterBySkillType(SkillType type) const {
    switch (type) {
    case SkillType::ScoreUp:
    case SkillType::ScoreUpOnly:
        return Values.ScoreUpRate;
    case SkillType::ComboSupport:
        return Values.ComboSupportCount;
    case SkillType::Recovery:
        return Values.RecoveryValue;
    case SkillType::PerfectScoreUp:
        return Values.PerfectScoreUpRate;
    case SkillType::LinkUp:
        return GetLinkScoreUpValue();
    case SkillType::UnitMatchScoreUp:
        // This is the rate for a partial match; GetMatchSecondValue has the one for a full match.
        return At(_master->UnitBonusRates, 0);
    case SkillType::AttributeMatchScoreUp:
        return At(_master->AttributeBonusRates, 0);
    case SkillType::DamageDown:
        return Values.DamageDownRate;
    }
    return 0;
}

std::string SkillParameter::GetParameterUnitText(SkillType type) const {
    const int value = GetParameterBySkillType(type);
    switch (type) {
    case SkillType::ScoreUp:
    case SkillType::ScoreUpOnly:
        return Format(DefinedGameTextType::ScoreUpUnit, value, Seconds);
    case SkillType::PerfectScoreUp:
        return Format(DefinedGameTextType::PerfectScoreUpUnit, value, Seconds);
    case SkillType::ComboSupport:
        return Format(DefinedGameTextType::ComboSupportCountUnit, value);
    case SkillType::LinkUp:
        return GetLinkScoreUpUnitText();
    case SkillType::UnitMatchScoreUp:
    case SkillType::AttributeMatchScoreUp:
        return Format(DefinedGameTextType::MatchScoreUpFormat, value, GetMatchSecondValue(type));
    case SkillType::DamageDown:
        return Format("{0}%", value);
    case SkillType::Recovery:
        // Recovery is shown as the bare number.
        break;
    }
    return std::to_string(value);
}

// Adds up all group rates of the row, whether or not the team has those characters: rates of 10
// and 15 give 25.
int SkillParameter::GetLinkScoreUpValue() const { return Sum(_master->GroupBonusRates); }
std::string SkillParameter::GetLinkScoreUpUnitText() const {
    return Format(DefinedGameTextType::LinkScoreUpValueText, GetLinkScoreUpValue());
}

int SkillParameter::GetMatchSecondValue(SkillType type) const {
    // Any type but UnitMatchScoreUp reads the attribute rates, so pass only the two match types. A
    // row with a single rate gives 0.
    return At(type == SkillType::UnitMatchScoreUp ? _master->UnitBonusRates : _master->AttributeBonusRates, 1);
}

} // namespace Zav
