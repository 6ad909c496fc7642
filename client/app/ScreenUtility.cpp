/*
 * Scales the rendering resolution by a rate of a remembered full size. All setters end in
 * SetResolution, which records the full size, the resulting size and the rate. The next change
 * starts from that record, so rates replace each other instead of multiplying.
 */
#include "client/app/ScreenUtility.h"

#include "engine/app/ScopedState.h"
#include "engine/input/Touches.h"

namespace Zav {
namespace {

struct Resolution {
    // After rate 0.5 on 1920x1080, `size` is 960x540. If the screen is later found at 800x600, the
    // full size becomes 1600x1200.
    Vector2 fullSize, size;
    float rate = 1;
};
PerApplication<Resolution> applied;

/// Recalculates the full size when something else, such as a resized window, has changed the resolution.
Vector2 GetFullSize() { return Screen::Size() == applied->size ? applied->fullSize : Screen::Size() / applied->rate; }

} // namespace

float ScreenUtility::DPI() { return Touches::DotsPerInch() > 0 ? Touches::DotsPerInch() : 264; }

ScreenOrientation ScreenUtility::GetOrientation() {
    return Screen::Width() < Screen::Height() ? ScreenOrientation::Portrait : ScreenOrientation::LandscapeLeft;
}

void ScreenUtility::SetResolution(float rate) {
    const Vector2 fullSize = GetFullSize();
    // Must be read before the change: dots per inch scale by new width over old, so 400 at 1920
    // pixels become 200 at 960.
    const float width = Screen::Size().x;
    Screen::SetResolution(int(std::nearbyint(fullSize.x * rate)), int(std::nearbyint(fullSize.y * rate)));
    // Gestures need the same way of a finger at every resolution.
    Touches::SetDotsPerInch(Touches::DotsPerInch() * Screen::Size().x / width);
    *applied = {fullSize, Screen::Size(), rate};
}

void ScreenUtility::SetInGameResolution() {
    Screen::SetEdges(RenderTexture::Edges::Plain);
    SetResolutionSetting(Option::Current().ResolutionIndex);
}

void ScreenUtility::SetOutGameResolution() {
    Screen::SetEdges(RenderTexture::Edges::Smooth);
    SetResolutionSetting(Option::Current().OutGameResolutionIndex);
}

void ScreenUtility::SetResolutionToFixedSize(float size) {
    const Vector2 full = GetFullSize();
    const float rate = size / std::max(full.x, full.y);
    // The first test keeps a screen that is already smaller than `size` from being enlarged.
    if (float(std::max(Screen::Width(), Screen::Height())) >= size && rate < 1)
        SetResolution(rate);
}

} // namespace Zav
