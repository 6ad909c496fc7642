#pragma once
#include "client/data/options/Option.h"
#include "engine/core/Math.h"
#include "engine/draw/Screen.h"

namespace Zav {

enum class ScreenOrientation { Portrait = 1, LandscapeLeft = 3 };

/// The rendering resolution. Rates are fractions of the full resolution.
class ScreenUtility {
  public:
    /// Pixels per inch, for the distances of gestures.
    static float DPI();
    static ScreenOrientation GetOrientation();

    static void SetResolution(float rate);
    /// `index` is one of `Option::Resolutions`.
    static void SetResolutionSetting(int index) { SetResolution(Option::Resolutions.at(size_t(index))); }
    /// Also turns off multisampling: the images of a live have soft borders, and its frames must be cheap.
    static void SetInGameResolution();
    static void SetOutGameResolution();
    /// Lowers the resolution until its longer side has at most `size` pixels.
    static void SetResolutionToFixedSize(float size);
};

} // namespace Zav
