#pragma once
#include "client/data/options/Option.h"
#include "engine/core/Math.h"
#include "engine/draw/Screen.h"

namespace Zav {

/// Applies the player's resolution option.
class ScreenUtility {
  public:
    static void SetInGameResolution() { SetResolution(Option::Current().ResolutionIndex); }
    static void SetOutGameResolution() { SetResolution(Option::Current().OutGameResolutionIndex); }
    static void SetResolution(int index) {
        const float part = Option::Resolutions.at(size_t(index));
        const float change = part / std::exchange(_part, part);
        Screen::SetResolution(int(std::lround(float(Screen::Width()) * change)),
                              int(std::lround(float(Screen::Height()) * change)));
    }

  private:
    static inline float _part = 1; ///< of the full resolution
};

} // namespace Zav
