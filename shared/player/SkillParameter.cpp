#include "shared/player/SkillParameter.h"

#include "engine/core/Math.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/UnitMaster.h"

#include <numeric>

namespace Shared {
namespace {

/// How far the skill has come from its first level to its last, from 0 to 1.
float GetLevelRate(const Card& card) {
    int highest = 1;
    for (const auto& row : SkillExpMaster::GetList())
        if (!card.Id || row->RarityId == card.Master()->RarityId)
            highest = std::max(highest, row->Level);
    return highest > 1 ? Clamp01(float(card.SkillLevel.Value - 1) / float(highest - 1)) : 1;
}

/// The bonus for what the cards that play along share with this one: the first rate when another one has it, the second
/// when all have.
template <class F> int GetMatchBonus(const std::vector<int>& rates, std::span<const CardMaster::Row> members, F has) {
    const auto count = std::ranges::count_if(members, has);
    if (rates.size() < 2 || count < 2)
        return 0;
    return rates[count == std::ssize(members) ? 1 : 0];
}

int GetScoreBonus(const SkillMaster& skill, const CardMaster& card, std::span<const int> mainCardIds) {
    std::vector<CardMaster::Row> members;
    for (int id : mainCardIds)
        if (auto member = CardMaster::GetOrDefault(id))
            members.push_back(member);
    int bonus = 0;
    for (size_t i = 0; i < std::min(skill.GroupBonusCharacterIds.size(), skill.GroupBonusRates.size()); ++i)
        if (std::ranges::any_of(members, [&](const CardMaster::Row& member) {
                return member->Character()->CharacterId() == skill.GroupBonusCharacterIds[i];
            }))
            bonus += skill.GroupBonusRates[i];
    if (!skill.UnitBonusRates.empty())
        bonus += GetMatchBonus(skill.UnitBonusRates, members, [&](const CardMaster::Row& member) {
            return member->Character()->LatestUnit() == card.Character()->LatestUnit();
        });
    return bonus + GetMatchBonus(skill.AttributeBonusRates, members, [&](const CardMaster::Row& member) {
               return member->AttributeId == card.AttributeId;
           });
}

/// The names of the units whose members help, each followed by a comma.
std::string GetGroupNames(const SkillMaster& skill) {
    std::vector<std::string> names;
    for (const auto& character : CharacterMaster::GetList()) {
        if (std::ranges::count(skill.GroupBonusCharacterIds, character->CharacterId()) == 0)
            continue;
        const std::string name = character->LatestUnit()->ShortName;
        if (std::ranges::count(names, name) == 0)
            names.push_back(name);
    }
    std::string text;
    for (const std::string& name : names)
        text += name + ToText(DefinedGameTextType::CommaSymbol);
    return text;
}

std::string Describe(const SkillMaster& skill, const CardMaster* card, const SkillParameterValues& values,
                     float seconds) {
    using enum DefinedGameTextType;
    std::string text;
    const auto add = [&](const std::string& line) { text += (text.empty() ? "" : "\n") + line; };
    if (values.RecoveryValue > 0)
        add(values.DamageDownRate > 0 ? Format(TensionGuardDescription, values.RecoveryValue, seconds)
                                      : Format(RecoverTensionDescription, values.RecoveryValue));
    if (values.ComboSupportCount > 0)
        add(Format(ComboSupportCountDescription, values.ComboSupportCount));
    if (skill.ScoreUpRate > 0) {
        add(Format(ScoreUpDescription, skill.ScoreUpRate, seconds));
        const auto& rates = skill.GroupBonusRates;
        if (skill.UnitBonusRates.empty() && !skill.GroupBonusCharacterIds.empty())
            add(Format(ScoreUpBonusDescription, GetGroupNames(skill), std::accumulate(rates.begin(), rates.end(), 0)));
    }
    if (const auto& rates = skill.UnitBonusRates; rates.size() > 1)
        add(card ? Format(ScoreUpUnitBonusDescription, card->Character()->LatestUnit()->ShortName, rates[0], rates[1])
                 : Format(ScoreUpUnitBonusDefaultDescription, rates[0], rates[1]));
    if (const auto& rates = skill.AttributeBonusRates; rates.size() > 1)
        add(card ? Format(ScoreUpAttributeBonusDescription, card->Attribute()->Name, rates[0], rates[1])
                 : Format(ScoreUpAttributeBonusDefaultDescription, rates[0], rates[1]));
    if (values.PerfectScoreUpRate > 0)
        add(Format(PerfectScoreUpDescription, values.PerfectScoreUpRate, seconds));
    return text;
}

} // namespace

SkillParameter::SkillParameter(const Card& card, std::span<const int> mainCardIds, std::optional<int> skillId) {
    const auto master = card.Id ? card.Master() : nullptr;
    const auto skill = skillId ? SkillMaster::Get(*skillId) : master->SkillParameter();
    const float rate = GetLevelRate(card);
    Seconds = Lerp(skill->MinSeconds, skill->MaxSeconds, rate);
    Values = {.RecoveryValue = Truncate(Lerp(float(skill->MinRecoveryValue), float(skill->MaxRecoveryValue), rate)),
              .ComboSupportCount = skill->ComboSupportCount,
              .ScoreUpRate = skill->ScoreUpRate + (master ? GetScoreBonus(*skill, *master, mainCardIds) : 0),
              .PerfectScoreUpRate = skill->PerfectScoreUpRate,
              .DamageDownRate = skill->DamageDownRate,
              .EnemyScoreUpRate = skill->EnemyScoreUpRate,
              .TensionDownValue = skill->TensionDownValue,
              .SkillEffectDownRate = skill->SkillEffectDownRate,
              .SkillTimeDownRate = skill->SkillTimeDownRate};
    Description = Describe(*skill, master.get(), Values, Seconds);
}

} // namespace Shared
