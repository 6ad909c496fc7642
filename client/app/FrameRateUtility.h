/*
 * Reads the option at each call, so a changed choice takes effect at the next one.
 */
#pragma once
#include "client/data/options/Option.h"
#include "engine/draw/Screen.h"

namespace Zav {

/// Applies the player's frame-rate option.
struct FrameRateUtility {
    static void SetInGameRate() { SetRate(Option::Current().InGameFrameRateIndex); }
    static void SetOutGameRate() { SetRate(Option::Current().OutGameFrameRateIndex); }
    // An index outside the table throws, a negative one included.
    static void SetRate(int index) { Screen::SetFrameRate(Option::FrameRate.at(size_t(index))); }
};

} // namespace Zav
