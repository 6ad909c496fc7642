#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/live/Enums.h"

namespace Zav {

/// Suggests the lesson song when the player selects a difficulty for the first time.
struct LessonNavigator {
    /// Returns whether the lesson was selected.
    static Task<bool> NavigateAsync(ChartDifficulty difficulty);
};

} // namespace Zav
