/*
 * Decides which skill types an effect counts as, by checking whether the matching value in its row
 * is above zero. One skill can have several types at once. FilterSkillTypes supplies the list of
 * types that ContainsType checks to tell a pure score skill from a mixed one.
 */
#include "shared/masters/SkillMaster.h"

#include "framework/assetmanagement/MasterTable.h"

using namespace Shared;

MASTER(SkillMaster)

namespace Shared {

bool SkillMaster::ContainsType(SkillType type) const {
    auto hasAny = [](const std::vector<int>& rates) {
        return std::ranges::any_of(rates, [](int rate) { return rate > 0; });
    };
    switch (type) {
    case SkillType::ScoreUp:
        return ScoreUpRate > 0;
    case SkillType::ScoreUpOnly:
        // Skipping ScoreUpOnly itself stops endless recursion. A skill with a ScoreUpRate of 30
        // and a ComboSupportCount of 2 is ScoreUp and ComboSupport, but not ScoreUpOnly.
        return ScoreUpRate > 0 && std::ranges::none_of(FilterSkillTypes(), [this](SkillType other) {
                   return other != SkillType::ScoreUpOnly && ContainsType(other);
               });
    case SkillType::ComboSupport:
        return ComboSupportCount > 0;
    case SkillType::Recovery:
        return MaxRecoveryValue > 0;
    case SkillType::PerfectScoreUp:
        return PerfectScoreUpRate > 0;
    case SkillType::LinkUp:
        return hasAny(GroupBonusRates);
    case SkillType::UnitMatchScoreUp:
        return hasAny(UnitBonusRates);
    case SkillType::AttributeMatchScoreUp:
        return hasAny(AttributeBonusRates);
    case SkillType::DamageDown:
        return DamageDownRate > 0;
    }
    return false;
}

const std::vector<SkillType>& SkillMaster::FilterSkillTypes() {
    static const std::vector<SkillType> types = [] {
        auto all = ValuesOf<SkillType>();
        // ContainsType relies on this removal as well: with ScoreUp in the list, no skill could
        // ever be ScoreUpOnly.
        std::erase(all, SkillType::ScoreUp);
        return all;
    }();
    return types;
}

} // namespace Shared
