#pragma once
#include "engine/core/Math.h"

namespace engine {

/// A 2D affine transform: the images of the x and y axes, and the translation.
struct Affine {
    Vector2 x{1, 0}, y{0, 1}, origin;

    static Affine FromTransform(Vector2 origin, float degrees, Vector2 scale) {
        float sine = std::sin(degrees * ToRadians), cosine = std::cos(degrees * ToRadians);
        return {Vector2(cosine, sine) * scale.x, Vector2(-sine, cosine) * scale.y, origin};
    }

    constexpr Vector2 Direction(Vector2 d) const { return x * d.x + y * d.y; }
    constexpr Vector2 Point(Vector2 p) const { return Direction(p) + origin; }
    constexpr friend Affine operator*(const Affine& a, const Affine& b) {
        return {a.Direction(b.x), a.Direction(b.y), a.Point(b.origin)};
    }

    /// The inverse transform of `p`; the origin if the transform is singular.
    constexpr Vector2 InversePoint(Vector2 p) const {
        const Vector2 d = p - origin;
        const float area = x.x * y.y - x.y * y.x;
        return area == 0 ? Vector2() : Vector2(d.x * y.y - d.y * y.x, d.y * x.x - d.x * x.y) / area;
    }
};

} // namespace engine
