#pragma once
#include "shared/player/Enums.h"

#include <algorithm>

// The tutorial has two versions. `None` means that it is over.

namespace Shared {

constexpr bool IsTutorialVersion1(TutorialPhase phase) {
    return phase >= TutorialPhase::Start && phase < TutorialPhase::StartVersion2;
}
constexpr bool IsTutorialVersion2(TutorialPhase phase) { return phase >= TutorialPhase::StartVersion2; }

/// Whether the mandatory part is over.
constexpr bool IsMainTutorialEnded(TutorialPhase phase) {
    return phase == TutorialPhase::None || (phase >= TutorialPhase::FinishBeginning && IsTutorialVersion1(phase)) ||
           phase >= TutorialPhase::FinishBeginningVersion2;
}

/// A phase never goes back, except to its end.
constexpr TutorialPhase Update(TutorialPhase current, TutorialPhase next) {
    return std::min(current, next) == TutorialPhase::None ? TutorialPhase::None : std::max(current, next);
}

/// The id under which the server's action log stores a step of the tutorial.
constexpr int64_t TutorialActionLogId(TutorialActionType type, int property = 0) {
    return int64_t(type) * 100'000'000 + property;
}

} // namespace Shared
