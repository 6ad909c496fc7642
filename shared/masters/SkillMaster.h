#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

ENUM(SkillType, ScoreUp NAMED("Score UP"), ScoreUpOnly NAMED("Score UP Only"), ComboSupport NAMED("Combo Assist"),
     Recovery NAMED("Restore \nTension"), PerfectScoreUp NAMED("Perfect \nScore UP"), LinkUp NAMED("Link UP"),
     UnitMatchScoreUp NAMED("Unit Match\nBonus"), AttributeMatchScoreUp NAMED("Style Match\nBonus"),
     DamageDown NAMED("Tension\nReduction Prevention"))

/// A skill's effect. The skill level interpolates between minimum and maximum values. Rates are in percent.
struct SkillMaster : MasterBase<int, SkillMaster> {
    int Id = 0;
    float MinSeconds = 0; ///< 0 for a skill that works at once
    float MaxSeconds = 0;
    int MinRecoveryValue = 0;
    int MaxRecoveryValue = 0;
    int ComboSupportCount = 0; ///< how many breaks of a combo it undoes
    int ScoreUpRate = 0;
    int PerfectScoreUpRate = 0;
    int DamageDownRate = 0;
    // The score bonus for each of certain characters in the deck.
    std::vector<int> GroupBonusCharacterIds;
    std::vector<int> GroupBonusRates;
    // The score bonuses for members of the same unit and of the same style: if there is another one, and if all match.
    std::vector<int> UnitBonusRates;
    std::vector<int> AttributeBonusRates;
    // Only for the skills of opponents.
    int EnemyScoreUpRate = 0;
    int TensionDownValue = 0;
    int SkillEffectDownRate = 0;
    int SkillTimeDownRate = 0;

    bool ContainsType(SkillType type) const;
    /// The skill types by which players can filter cards.
    static const std::vector<SkillType>& FilterSkillTypes();

    FIELDS(Id, MinSeconds, MaxSeconds, MinRecoveryValue, MaxRecoveryValue, ComboSupportCount, ScoreUpRate,
           PerfectScoreUpRate, DamageDownRate, GroupBonusCharacterIds, GroupBonusRates, UnitBonusRates,
           AttributeBonusRates, EnemyScoreUpRate, TensionDownValue, SkillEffectDownRate, SkillTimeDownRate)
};

} // namespace Shared
