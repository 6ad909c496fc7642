#include "client/app/ScreenUtility.h"

#include "engine/input/Touches.h"

namespace Zav {
namespace {

Vector2 fullSize, appliedSize;
float appliedRate = 1;

/// Derived anew when something else, such as a resized window, has changed the resolution.
Vector2 GetFullSize() { return Screen::Size() == appliedSize ? fullSize : Screen::Size() / appliedRate; }

} // namespace

float ScreenUtility::DPI() { return Touches::DotsPerInch() > 0 ? Touches::DotsPerInch() : 264; }

ScreenOrientation ScreenUtility::GetOrientation() {
    return Screen::Width() < Screen::Height() ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
}

void ScreenUtility::SetResolution(float rate) {
    fullSize = GetFullSize();
    Screen::SetResolution(int(std::nearbyint(fullSize.x * rate)), int(std::nearbyint(fullSize.y * rate)));
    appliedSize = Screen::Size();
    appliedRate = rate;
}

void ScreenUtility::SetResolutionToFixedSize(float size) {
    const Vector2 full = GetFullSize();
    const float rate = size / std::max(full.x, full.y);
    if (float(std::max(Screen::Width(), Screen::Height())) >= size && rate < 1)
        SetResolution(rate);
}

} // namespace Zav
