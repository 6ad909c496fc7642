/*
 * Moves its targets once, at the start, to a point on the line through two configured positions,
 * chosen by the screen's aspect ratio.
 */
#include "client/scenes/gacha/performance/stages/GachaAnimationPositionAdjuster.h"

#include "engine/draw/Screen.h"

COMPONENT(Zav::GachaAnimationPositionAdjuster)

namespace Zav {
namespace {

/// The aspect ratio; 1 if the height is 0.
float RatioOf(Vector2 size) { return size.y != 0 ? size.x / size.y : 1; }

} // namespace

Vector3 GachaAnimationPositionAdjuster::PositionFor(Vector2 screen) const {
    // The ratio is limited, the progress is not: with the default ratios, 2:1 gives 0.4, while 4:3
    // gives -0.8 and so lands beyond _position1. Equal reference ratios give _position1.
    const float ratio = std::min(std::max(RatioOf(screen), RatioOf(_minRatio)), RatioOf(_maxRatio));
    const float first = RatioOf(_aspectRatio1), range = RatioOf(_aspectRatio2) - first;
    const float progress = range != 0 ? (ratio - first) / range : 0;
    return _position1 + (_position2 - _position1) * progress;
}

void GachaAnimationPositionAdjuster::Start() {
    const Vector3 position = PositionFor(Screen::Size());
    for (const Ptr<Transform>& target : _targets) {
        Vector3 place = target->LocalPosition();
        if (_adjustX)
            place.x = position.x;
        if (_adjustY)
            place.y = position.y;
        if (_adjustZ)
            place.z = position.z;
        target->SetLocalPosition(place);
    }
}

} // namespace Zav
