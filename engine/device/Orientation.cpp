/*
 * Keeps the chosen orientation and swaps the screen's width and height to match it. Set and
 * AllowAutomatic both end in Turn, directly or through TurnAutomatically.
 */
#include "engine/device/Orientation.h"

#include "engine/draw/Screen.h"

#include <set>

namespace engine {
namespace {

using enum ScreenOrientation;

ScreenOrientation current = LandscapeLeft;
bool isAutomatic = true;
std::set<ScreenOrientation> allowed = {LandscapeLeft, LandscapeRight};

void Turn(ScreenOrientation orientation) {
    current = orientation;
    // Relies on the enumerators' order. At 1920 x 1080, Portrait gives 1080 x 1920;
    // PortraitUpsideDown after that changes no resolution.
    const bool isPortrait = orientation < LandscapeLeft;
    if (isPortrait != Screen::Width() < Screen::Height())
        Screen::SetResolution(Screen::Height(), Screen::Width());
}

void TurnAutomatically() {
    // With nothing allowed the present orientation stays; otherwise the lowest allowed enumerator
    // wins.
    if (isAutomatic && !allowed.empty() && !allowed.contains(current))
        Turn(*allowed.begin());
}

} // namespace

ScreenOrientation Orientation::Current() { return current; }

void Orientation::Set(ScreenOrientation orientation) {
    isAutomatic = orientation == Automatic;
    if (isAutomatic)
        TurnAutomatically();
    else
        Turn(orientation);
}

void Orientation::AllowAutomatic(ScreenOrientation orientation, bool isAllowed) {
    if (isAllowed)
        allowed.insert(orientation);
    else
        allowed.erase(orientation);
    TurnAutomatically();
}

} // namespace engine
