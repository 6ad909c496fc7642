#include "engine/core/Math.h"

namespace engine {

Quaternion Quaternion::FromEuler(Vector3 degrees) {
    Vector3 half = degrees * (ToRadians / 2);
    Quaternion aboutX{std::sin(half.x), 0, 0, std::cos(half.x)};
    Quaternion aboutY{0, std::sin(half.y), 0, std::cos(half.y)};
    Quaternion aboutZ{0, 0, std::sin(half.z), std::cos(half.z)};
    return aboutY * aboutX * aboutZ;
}

Vector3 Quaternion::ToEuler() const {
    // For a turn about z only, which is nearly every turn of an interface, the first branch is exact.
    auto positive = [](float radians) {
        float degrees = radians * ToDegrees;
        return degrees < -1e-4f ? degrees + 360 : std::max(degrees, 0.f);
    };
    if (x == 0 && y == 0)
        return {0, 0, positive(2 * std::atan2(w < 0 ? -z : z, std::abs(w)))};
    float sinX = std::clamp(2 * (w * x - y * z), -1.f, 1.f);
    if (std::abs(sinX) > 0.9999999f) // looking straight up or down: the turns about y and z are one
        return {positive(std::copysign(Pi / 2, sinX)), positive(2 * std::atan2(y, w)), 0};
    return {positive(std::asin(sinX)), positive(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y))),
            positive(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)))};
}

Matrix Matrix::FromPlace(Vector3 p, Quaternion q, Vector3 s) {
    Vector3 x = q * Vector3(s.x, 0, 0), y = q * Vector3(0, s.y, 0), z = q * Vector3(0, 0, s.z);
    return {{{x.x, y.x, z.x, p.x}, {x.y, y.y, z.y, p.y}, {x.z, y.z, z.z, p.z}}};
}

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
    // The interface scales depth by 0 now and then, and must still find what lies under a finger.
    if (z.SquareLength() == 0)
        z = Cross(x, y).Normalized();
    Vector3 yz = Cross(y, z), zx = Cross(z, x), xy = Cross(x, y);
    float volume = Dot(x, yz), scale = volume == 0 ? 0 : 1 / volume;
    Vector3 t = Translation();
    yz *= scale, zx *= scale, xy *= scale;
    return {{{yz.x, yz.y, yz.z, -Dot(yz, t)}, {zx.x, zx.y, zx.z, -Dot(zx, t)}, {xy.x, xy.y, xy.z, -Dot(xy, t)}}};
}

} // namespace engine
