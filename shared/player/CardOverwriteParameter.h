#pragma once
#include "engine/core/Fields.h"
#include "shared/Namespace.h"

namespace Shared {

/// A growth event's override of a card's parameters and skill.
struct CardOverwriteParameter {
    std::vector<int> Parameters; ///< by `CardParameter`
    std::optional<int> SkillId;

    FIELDS(Parameters, SkillId)
};

/// Two overrides between which the player has to choose.
struct CardOverwriteParametersDiff {
    CardOverwriteParameter OwnedParameter;
    CardOverwriteParameter AcquiredParameter;

    FIELDS(OwnedParameter, AcquiredParameter)
};

/// How far a card has grown on the board game's map.
struct SugorokuCardUpdateParameter {
    std::optional<int> SkillId;
    int TotalValueUpRate = 0; ///< in hundredths
    int TotalValue = 0;

    double UpRateToDouble() const { return TotalValueUpRate / 100.0; }

    FIELDS(SkillId, TotalValueUpRate, TotalValue)
};

} // namespace Shared
