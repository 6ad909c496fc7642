#pragma once
#include "client/Namespace.h"
#include "engine/ui/CanvasGroup.h"

namespace Zav {

/// Hides the UI so that the player can see the background.
struct CanvasHider {
    static constexpr float AnimationDuration = 0.2f;

    /// Hides the groups until the next tap, the back key, or the next screen, which shares some of them.
    static Task<> HideAsync(std::vector<Ptr<CanvasGroup>> canvases);
    static void Toggle(const std::vector<Ptr<CanvasGroup>>& canvases, bool isShow);
};

} // namespace Zav
