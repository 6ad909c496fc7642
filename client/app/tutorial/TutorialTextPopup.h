#pragma once
#include "client/Namespace.h"
#include "client/data/GameText.h"
#include "engine/core/Task.h"
#include "shared/player/TutorialButtonType.h"

namespace Zav {

/// The instruction shown when a beginner mission starts.
class TutorialTextPopup {
  public:
    /// Completes when the popup has closed.
    static Task<> ShowAsync(TutorialButtonType tutorialButtonType);
    /// Throws for a type that has no instruction.
    static GameText GetPopupContent(TutorialButtonType tutorialButtonType);
};

} // namespace Zav
