#pragma once
#include "shared/player/Card.h"

#include <span>

namespace Shared {

struct SkillMaster;

/// What a skill does at some level. Rates are in percent.
struct SkillParameterValues {
    int RecoveryValue = 0;
    int ComboSupportCount = 0; ///< how many breaks of a combo it undoes
    int ScoreUpRate = 0;
    int PerfectScoreUpRate = 0;
    int DamageDownRate = 0;
    // Of opponents.
    int EnemyScoreUpRate = 0;
    int TensionDownValue = 0;
    int SkillEffectDownRate = 0; ///< of the player's next skill
    int SkillTimeDownRate = 0;
};

/// The skill of a card at the card's skill level.
struct SkillParameter {
    /// Another skill can take the place of the card's own. `mainCardIds` are the cards that play along: some skills
    /// gain from certain ones. A card without a number has only the skill that is given.
    explicit SkillParameter(const Card& card, std::span<const int> mainCardIds = {}, std::optional<int> skillId = {});

    std::string Description; ///< a line for each effect
    SkillParameterValues Values;
    float Seconds = 0; ///< 0 for a skill that works at once
};

} // namespace Shared
