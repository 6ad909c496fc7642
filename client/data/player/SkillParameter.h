#pragma once
#include "client/Namespace.h"
#include "shared/masters/SkillMaster.h"

namespace Shared {
struct Card;
struct CardMaster;
} // namespace Shared

namespace Zav {

/// The effects of a skill at its level. Rates are in percent.
struct SkillParameterValues {
    int RecoveryValue = 0;
    int ComboSupportCount = 0;
    int ScoreUpRate = 0;
    int PerfectScoreUpRate = 0;
    int DamageDownRate = 0;
    // Only skills of opponents have these.
    int EnemyScoreUpRate = 0;
    int TensionDownValue = 0;
    int SkillEffectDownRate = 0;
    int SkillTimeDownRate = 0;
};

class SkillParameter {
  public:
    /// The card's skill, or the one with `skillId`, at the card's skill level. The other main cards can improve it.
    explicit SkillParameter(const Card& card, std::span<const int> mainCardIds = {}, std::optional<int> skillId = {});

    SkillParameterValues Values;
    float Seconds = 0; ///< 0 for an instant effect

    const SkillMaster& Master() const { return *_master; }

    /// Describes all effects, one per line.
    std::string Description() const;
    /// Its effects, in the order in which they are listed.
    std::vector<SkillType> GetSkillTypes() const;
    /// The name of one of its effects, on one line.
    std::string GetSkillName(SkillType type) const;
    /// The names of its effects, which may have line breaks.
    std::vector<std::string> GetSkillNames() const;
    /// The value shown beside such a name; empty when the skill does not have that effect.
    std::string GetSugorokuSkillValueText(std::string_view name) const;

    int GetParameterBySkillType(SkillType type) const;
    std::string GetParameterUnitText(SkillType type) const;
    int GetLinkScoreUpValue() const;
    std::string GetLinkScoreUpUnitText() const;
    /// The additional value when all members share the unit or style.
    int GetMatchSecondValue(SkillType type) const;

  private:
    std::string GetBrokenSkillName(SkillType type) const;

    SkillMaster::Row _master;
    std::shared_ptr<const Shared::CardMaster> _card; ///< null for a card without a row
};

} // namespace Zav
