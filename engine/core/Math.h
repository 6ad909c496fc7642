/*
 * Defines small value types for vectors, colours, rectangles, rotations and affine transforms,
 * along with the scalar helpers they share. Operators return new values, and the compound
 * assignments are built on them. A Matrix combines a position, a Quaternion and a scale; Point
 * then applies all three, while Direction leaves the position out. Products of quaternions and of
 * matrices both apply the right operand first, so a chain reads from the outermost transform
 * inwards.
 */
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>
#include <numbers>
#include <optional>
#include <string_view>

namespace engine {

// The screen and the world: x to the right, y up, z away from the viewer. Angles are in degrees.

constexpr float Pi = std::numbers::pi_v<float>;
constexpr float ToRadians = Pi / 180;
constexpr float ToDegrees = 180 / Pi;

// NaN fails both comparisons and passes through unchanged.
constexpr float Clamp01(float value) { return value < 0 ? 0 : value > 1 ? 1 : value; }
// Does not clamp t, so values outside 0 to 1 extrapolate: from 0 to 10 with t = 1.5 gives 15.
constexpr float Lerp(float from, float to, float t) { return from + (to - from) * t; }

/// Compares floats with a tolerance for rounding errors.
inline bool Approximately(float a, float b) {
    // The tolerance grows with the larger value: around 1000 it is 0.001. The tiny second term
    // lets 0 equal 0 despite the strict comparison, but 0 and 1e-7 still differ.
    return std::abs(a - b) <
           std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
}

/// Truncates toward zero, defined for every input: out-of-range values become the smallest integer, as on the phones
/// the rules were written for.
constexpr int32_t Truncate(double value) {
    // The bounds lie one beyond the integer range and are exclusive, since -2147483648.5 still
    // truncates to a valid integer. NaN fails the comparison and also becomes INT32_MIN, as does
    // 3e9.
    return value > -2147483649.0 && value < 2147483648.0 ? int32_t(value) : INT32_MIN;
}

struct Vector2 {
    float x = 0, y = 0;

    constexpr friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    constexpr friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    // Multiplies component by component, as for scaling; Dot gives the scalar product.
    constexpr friend Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
    constexpr friend Vector2 operator*(Vector2 a, float f) { return {a.x * f, a.y * f}; }
    constexpr friend Vector2 operator/(Vector2 a, float f) { return {a.x / f, a.y / f}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2& operator+=(Vector2 b) { return *this = *this + b; }
    constexpr Vector2& operator-=(Vector2 b) { return *this = *this - b; }
    constexpr Vector2& operator*=(float f) { return *this = *this * f; }
    // Exact comparison without any tolerance, as in the other types here.
    constexpr bool operator==(const Vector2&) const = default;

    // Enough for comparing lengths or testing for zero, and saves the square root.
    constexpr float SquareLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquareLength()); }
};

constexpr float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
constexpr Vector2 Lerp(Vector2 a, Vector2 b, float t) { return a + (b - a) * t; }

struct Vector3 {
    float x = 0, y = 0, z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    // Not explicit, so a Vector2 can be passed wherever a Vector3 is expected and lands at z = 0.
    constexpr Vector3(Vector2 v, float z = 0) : x(v.x), y(v.y), z(z) {}

    constexpr friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    constexpr friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    constexpr friend Vector3 operator*(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    constexpr friend Vector3 operator*(Vector3 a, float f) { return {a.x * f, a.y * f, a.z * f}; }
    constexpr friend Vector3 operator/(Vector3 a, float f) { return {a.x / f, a.y / f, a.z / f}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3& operator+=(Vector3 b) { return *this = *this + b; }
    constexpr Vector3& operator-=(Vector3 b) { return *this = *this - b; }
    constexpr Vector3& operator*=(float f) { return *this = *this * f; }
    constexpr bool operator==(const Vector3&) const = default;

    constexpr Vector2 XY() const { return {x, y}; }
    constexpr float SquareLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquareLength()); }
    Vector3 Normalized() const {
        float length = Length();
        // Vectors too short to have a reliable direction become zero instead of being divided by
        // almost nothing, so callers must be ready for a result without unit length.
        return length > 1e-5f ? *this / length : Vector3();
    }
};

constexpr float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
// The order matters: Cross of the x and y axes is +z, and swapping them gives -z. Parallel vectors
// give zero.
constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
constexpr Vector3 Lerp(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }

struct Vector4 {
    float x = 0, y = 0, z = 0, w = 0;
    constexpr bool operator==(const Vector4&) const = default;
};

/// Red, green, blue and alpha, each nominally from 0 to 1; not premultiplied.
struct Color {
    // A default colour is opaque black, not transparent.
    float r = 0, g = 0, b = 0, a = 1;

    // Tints one colour by the other, alpha included; white leaves a colour as it is.
    constexpr friend Color operator*(Color c, Color d) { return {c.r * d.r, c.g * d.g, c.b * d.b, c.a * d.a}; }
    constexpr bool operator==(const Color&) const = default;
    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

    static constexpr Color FromBytes(int r, int g, int b, int a = 255) {
        // Dividing by 255 makes the full byte exactly 1. Nothing is clamped, so 510 would give 2.
        return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
    }

    /// Parses "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" or a common colour name; returns nothing otherwise.
    static std::optional<Color> Parse(std::string_view text);

    static const Color White, Black, Clear;
};
// Defined out here because Color is still incomplete inside its own body; inline lets several
// sources include the definitions.
inline constexpr Color Color::White{1, 1, 1, 1};
inline constexpr Color Color::Black{0, 0, 0, 1};
inline constexpr Color Color::Clear{0, 0, 0, 0};

// Blends the channels independently of alpha: halfway from Clear to White is a grey of 0.5 with
// alpha 0.5, not a half transparent white.
constexpr Color Lerp(Color a, Color b, float t) {
    return {Lerp(a.r, b.r, t), Lerp(a.g, b.g, t), Lerp(a.b, b.b, t), Lerp(a.a, b.a, t)};
}

/// A rectangle by its lower left corner and its size.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr bool operator==(const Rect&) const = default;
    constexpr Vector2 Min() const { return {x, y}; }
    constexpr Vector2 Max() const { return {x + width, y + height}; }
    constexpr Vector2 Size() const { return {width, height}; }
    constexpr Vector2 Center() const { return {x + width / 2, y + height / 2}; }
    // The lower and left edges belong to the rectangle, the upper and right ones do not, so a
    // point on the border between two neighbours hits just one. An empty rectangle contains
    // nothing.
    constexpr bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < x + width && p.y < y + height; }
    // Strict, so rectangles that merely touch do not overlap: one ending at x = 10 and one
    // starting there are apart.
    constexpr bool Overlaps(const Rect& o) const {
        return x < o.x + o.width && o.x < x + width && y < o.y + o.height && o.y < y + height;
    }
    // The corners are not sorted. Swapped ones give a negative size, and Contains is then false
    // for every point.
    static constexpr Rect FromCorners(Vector2 min, Vector2 max) { return {min.x, min.y, max.x - min.x, max.y - min.y}; }
};

/// A ray for hit tests.
struct Ray {
    Vector3 origin, direction;
};

struct Quaternion {
    // The default is the identity, which rotates nothing.
    float x = 0, y = 0, z = 0, w = 1;

    constexpr bool operator==(const Quaternion&) const = default;
    // The order matters: a * b turns by b first and then by a.
    constexpr friend Quaternion operator*(Quaternion a, Quaternion b) {
        return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
                a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
    }
    // Expects a unit quaternion. For 90 degrees about z, q is (0, 0, 0.707, 0.707); with v = (1,
    // 0, 0), t is (0, 1.414, 0), t * w adds (0, 1, 0) and the last product (-1, 0, 0), which
    // leaves (0, 1, 0).
    constexpr friend Vector3 operator*(Quaternion q, Vector3 v) {
        Vector3 u{q.x, q.y, q.z}, t = Cross(u, v) * 2;
        return v + t * q.w + Cross(u, t);
    }
    // This conjugate is the inverse only at unit length, as nothing is divided by the length.
    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }

    /// Rotates about z, then x, then y.
    static Quaternion FromEuler(Vector3 degrees);
    // Yields angles from 0 up to 360 rather than negative ones, so a turn of -90 reads back as
    // 270.
    Vector3 ToEuler() const;
};

/// A 3 x 4 affine transform.
struct Matrix {
    // Row first, then column; the last column is the translation. The default is the identity.
    float m[3][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}};

    static Matrix FromTransform(Vector3 position, Quaternion rotation, Vector3 scale);

    constexpr Vector3 Point(Vector3 p) const {
        return {m[0][0] * p.x + m[0][1] * p.y + m[0][2] * p.z + m[0][3],
                m[1][0] * p.x + m[1][1] * p.y + m[1][2] * p.z + m[1][3],
                m[2][0] * p.x + m[2][1] * p.y + m[2][2] * p.z + m[2][3]};
    }
    // Ignores the translation but keeps the scale, so a unit vector may come out with another
    // length.
    constexpr Vector3 Direction(Vector3 d) const {
        return {m[0][0] * d.x + m[0][1] * d.y + m[0][2] * d.z, m[1][0] * d.x + m[1][1] * d.y + m[1][2] * d.z,
                m[2][0] * d.x + m[2][1] * d.y + m[2][2] * d.z};
    }
    constexpr Vector3 Translation() const { return {m[0][3], m[1][3], m[2][3]}; }
    friend Matrix operator*(const Matrix& a, const Matrix& b);

    /// The inverse. Axes with a scale of 0 are left out.
    Matrix Inverse() const;
};

} // namespace engine
