#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/live/Enums.h"

namespace Zav {

/// Proposes the lesson song to a player who turns to a difficulty for the first time.
struct LessonNavigator {
    /// Whether the player was led to the lesson.
    static Task<bool> NavigateAsync(ChartDifficulty difficulty, bool changeDifficulty);
};

} // namespace Zav
