#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"

namespace Zav {

/// The flows that lead a player through the tutorial. `TutorialManager` holds its state.
struct TutorialFlows {
    /// Starts the game after the title: at home, or where the player left the tutorial. During the tutorial's
    /// beginning it first offers to download the remaining files in the background.
    static Task<> StartGameAsync();
    /// Cancels that download, and waits until it has stopped.
    static Task<> StopDownloadAsync();
};

} // namespace Zav
