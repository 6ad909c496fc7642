/*
 * Holds the longer parts of the math types: reading colours from text, converting between angles
 * and quaternions, and building, chaining and inverting transforms. ToEuler takes apart the same
 * z, x, y order that FromEuler puts together. Inverse works on the columns of a matrix, which are
 * the scaled axes that FromTransform stores there.
 */
#include "engine/core/Math.h"

#include <charconv>

namespace engine {

std::optional<Color> Color::Parse(std::string_view text) {
    static constexpr std::pair<std::string_view, uint32_t> Names[] = {
        {"white", 0xFFFFFF},  {"black", 0x000000},    {"red", 0xFF0000},      {"green", 0x008000},
        {"blue", 0x0000FF},   {"yellow", 0xFFFF00},   {"cyan", 0x00FFFF},     {"magenta", 0xFF00FF},
        {"aqua", 0x00FFFF},   {"fuchsia", 0xFF00FF},  {"lime", 0x00FF00},     {"orange", 0xFFA500},
        {"purple", 0x800080}, {"brown", 0xA52A2A},    {"maroon", 0x800000},   {"olive", 0x808000},
        {"navy", 0x000080},   {"teal", 0x008080},     {"silver", 0xC0C0C0},   {"grey", 0x808080},
        {"gray", 0x808080},   {"darkblue", 0x0000A0}, {"lightblue", 0xADD8E6}};
    // The match is exact, so "Red" is not found and, lacking a '#', yields nothing.
    for (auto [name, value] : Names)
        if (text == name)
            return FromBytes(int(value >> 16), int(value >> 8 & 255), int(value & 255));

    if (!text.starts_with('#'))
        return std::nullopt;
    text.remove_prefix(1);
    uint32_t value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    // The digits must be used up to the end: "#12G" stops at the G and is refused, as is a lone
    // "#".
    if (error != std::errc() || end != text.data() + text.size())
        return std::nullopt;
    // Takes the digit group at an index counted from the right. Multiplying a single digit by 17
    // doubles it: in "#F80", F becomes 15 * 17 = 255 and 8 becomes 136, which is 0x88.
    auto part = [&](int index, int bits) {
        return int(value >> (index * bits) & ((1u << bits) - 1)) * (bits == 4 ? 17 : 1);
    };
    switch (text.size()) {
    case 3:
        return FromBytes(part(2, 4), part(1, 4), part(0, 4));
    case 4:
        return FromBytes(part(3, 4), part(2, 4), part(1, 4), part(0, 4));
    case 6:
        return FromBytes(part(2, 8), part(1, 8), part(0, 8));
    case 8:
        return FromBytes(part(3, 8), part(2, 8), part(1, 8), part(0, 8));
    default:
        return std::nullopt;
    }
}

Quaternion Quaternion::FromEuler(Vector3 degrees) {
    Vector3 half = degrees * (ToRadians / 2);
    Quaternion aboutX{std::sin(half.x), 0, 0, std::cos(half.x)};
    Quaternion aboutY{0, std::sin(half.y), 0, std::cos(half.y)};
    Quaternion aboutZ{0, 0, std::sin(half.z), std::cos(half.z)};
    // The right factor of a product acts first, hence z stands last.
    return aboutY * aboutX * aboutZ;
}

Vector3 Quaternion::ToEuler() const {
    // For a rotation about z only, as nearly all are in a UI, the first branch is exact.
    auto positive = [](float radians) {
        float degrees = radians * ToDegrees;
        // Tiny negative angles are rounding errors and become 0 instead of nearly 360; -90 becomes
        // 270.
        return degrees < -1e-4f ? degrees + 360 : std::max(degrees, 0.f);
    };
    // A quaternion and its negation are the same rotation, so the sign is chosen to make w
    // positive, which keeps the angle within half a turn either way.
    if (x == 0 && y == 0)
        return {0, 0, positive(2 * std::atan2(w < 0 ? -z : z, std::abs(w)))};
    // Rounding can push the sine just past 1, where asin would return NaN.
    float sinX = std::clamp(2 * (w * x - y * z), -1.f, 1.f);
    if (std::abs(sinX) > 0.9999999f) // looking straight up or down, where rotations about y and z are the same
        return {positive(std::copysign(Pi / 2, sinX)), positive(2 * std::atan2(y, w)), 0};
    return {positive(std::asin(sinX)), positive(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y))),
            positive(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)))};
}

Matrix Matrix::FromTransform(Vector3 p, Quaternion q, Vector3 s) {
    // Each column is where the rotation and scale take one unit axis; the fourth is the position.
    Vector3 x = q * Vector3(s.x, 0, 0), y = q * Vector3(0, s.y, 0), z = q * Vector3(0, 0, s.z);
    return {{{x.x, y.x, z.x, p.x}, {x.y, y.y, z.y, p.y}, {x.z, y.z, z.z, p.z}}};
}

// The result applies b first, then a. The missing fourth row counts as 0, 0, 0, 1, so a's
// translation enters only the last column.
Matrix operator*(const Matrix& a, const Matrix& b) {
    Matrix result;
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 4; ++column)
            result.m[row][column] = a.m[row][0] * b.m[0][column] + a.m[row][1] * b.m[1][column] +
                                    a.m[row][2] * b.m[2][column] + (column == 3 ? a.m[row][3] : 0);
    return result;
}

Matrix Matrix::Inverse() const {
    Vector3 x{m[0][0], m[1][0], m[2][0]}, y{m[0][1], m[1][1], m[2][1]}, z{m[0][2], m[1][2], m[2][2]};
    // UI objects are sometimes scaled to 0 in depth, and hit tests must still work for them.
    if (z.SquareLength() == 0)
        z = Cross(x, y).Normalized();
    Vector3 yz = Cross(y, z), zx = Cross(z, x), xy = Cross(x, y);
    // With all scales at 2, yz is (4, 0, 0) and the volume 8, which gives 0.5. A volume that is
    // still 0 yields a matrix of zeros rather than infinities.
    float volume = Dot(x, yz), scale = volume == 0 ? 0 : 1 / volume;
    Vector3 t = Translation();
    yz *= scale, zx *= scale, xy *= scale;
    return {{{yz.x, yz.y, yz.z, -Dot(yz, t)}, {zx.x, zx.y, zx.z, -Dot(zx, t)}, {xy.x, xy.y, xy.z, -Dot(xy, t)}}};
}

} // namespace engine
