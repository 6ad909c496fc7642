#pragma once
#include "client/Namespace.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"

namespace Zav {

/// Sets the canvas's reference size for the current orientation.
inline void SwapScreenResolution(Canvas& canvas) {
    canvas.SetReferenceSize(Screen::Height() > Screen::Width() ? Vector2{1080, 1920} : Vector2{1920, 1080});
}

} // namespace Zav
