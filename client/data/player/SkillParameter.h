#pragma once
#include "client/Namespace.h"
#include "shared/masters/SkillMaster.h"

namespace Shared {
struct Card;
struct CardMaster;
} // namespace Shared

namespace Zav {

/// What a skill does at its level. Rates are in percent.
struct SkillParameterValues {
    int RecoveryValue = 0;
    int ComboSupportCount = 0;
    int ScoreUpRate = 0;
    int PerfectScoreUpRate = 0;
    int DamageDownRate = 0;
    // Skills of opponents.
    int EnemyScoreUpRate = 0;
    int TensionDownValue = 0;
    int SkillEffectDownRate = 0;
    int SkillTimeDownRate = 0;
};

class SkillParameter {
  public:
    /// The skill of a card, or another one at the card's skill level. Cards that play with it can improve it.
    explicit SkillParameter(const Card& card, std::span<const int> mainCardIds = {}, std::optional<int> skillId = {});

    SkillParameterValues Values;
    float Seconds = 0; ///< 0 for one that works at once

    const SkillMaster& Master() const { return *_master; }

    /// Everything that it does, a line each.
    std::string Description() const;
    /// The names of its effects.
    std::vector<std::string> GetSkillNames() const;
    /// What stands beside such a name; empty for one that it does not have.
    std::string GetSugorokuSkillValueText(std::string_view name) const;

    int GetParameterBySkillType(SkillType type) const;
    std::string GetParameterUnitText(SkillType type) const;
    int GetLinkScoreUpValue() const;
    std::string GetLinkScoreUpUnitText() const;
    /// What members of the same unit or style add when all are.
    int GetMatchSecondValue(SkillType type) const;

  private:
    SkillMaster::Row _master;
    std::shared_ptr<const Shared::CardMaster> _card; ///< none for a card without a row
};

} // namespace Zav
