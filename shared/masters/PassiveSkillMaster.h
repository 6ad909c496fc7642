/*
 * Describes passive skills in two tables that meet in `PassiveSkillType`: a skill's row holds its
 * type and numbers, and the row of that type holds the text with placeholders for them. Several
 * skills can thus share one description.
 */
#pragma once
#include "shared/masters/MasterBase.h"

namespace Shared {

// The explicit 11 leaves out 9 and 10, and the types after it continue with 12, 13 and 14.
// Inserting one in between would renumber those that follow.
ENUM(PassiveSkillType, None, FeverBonus NAMED("VANTIC Bonus"), FeverSupport NAMED("VANTIC Support"),
     ScoreUpWithDamage NAMED("Life Boost"), AutoScoreUp NAMED("AUTO Support"), ManualScoreUp NAMED("Manual Support"),
     ScoreDownWithDamageCut NAMED("Life Protect"), TapHealing NAMED("Tap Healing"),
     ComboBoostScoreUp NAMED("Combo Boost"), SupportableScoreUp = 11 NAMED("Score up (Support included)"),
     SupportableSkillLonger, Sympathy, SympathyPlus NAMED("Sympathy+"))

/// The name that players read.
std::string GetPassiveSkillName(PassiveSkillType type);

// Code that compares with `Sympathy` alone would miss `SympathyPlus`.
inline bool IsSympathy(PassiveSkillType type) {
    return type == PassiveSkillType::Sympathy || type == PassiveSkillType::SympathyPlus;
}

struct PassiveSkillMaster : MasterBase<int, PassiveSkillMaster> {
    int Id = 0;
    PassiveSkillType Type = PassiveSkillType::None;
    float MinValue = 0;
    float MaxValue = 0;
    float SubValue = 0;
    int BonusCharacterId = 0;
    float SubValue2 = 0;

    FIELDS(Id, Type, MinValue, MaxValue, SubValue, BonusCharacterId, SubValue2)
};

struct PassiveSkillDescriptionMaster : MasterBase<PassiveSkillType, PassiveSkillDescriptionMaster> {
    PassiveSkillType Type = PassiveSkillType::None;
    /// Contains placeholders for the value, the second value, the favoured character's first name and the third value.
    std::string Description;

    FIELDS(Type, Description)
};

} // namespace Shared
