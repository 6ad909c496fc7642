#pragma once
#include "engine/core/Math.h"

namespace engine {

/// The common part of two rectangles; of size zero if there is none.
constexpr Rect Intersection(const Rect& a, const Rect& b) {
    const Vector2 min{std::max(a.x, b.x), std::max(a.y, b.y)};
    return Rect::FromCorners(
        min, {std::max(min.x, std::min(a.Max().x, b.Max().x)), std::max(min.y, std::min(a.Max().y, b.Max().y))});
}

/// The smallest rectangle around both.
constexpr Rect Union(const Rect& a, const Rect& b) {
    return Rect::FromCorners({std::min(a.x, b.x), std::min(a.y, b.y)},
                             {std::max(a.Max().x, b.Max().x), std::max(a.Max().y, b.Max().y)});
}

} // namespace engine
