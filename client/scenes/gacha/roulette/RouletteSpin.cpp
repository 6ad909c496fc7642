/*
 * Moves a wheel frame by frame towards its target, and converts the rates of a wheel's sectors
 * into such a target.
 */
#include "client/scenes/gacha/roulette/RouletteSpin.h"

#include "engine/core/Error.h"

#include <algorithm>
#include <numeric>

namespace Zav {

bool RouletteSpin::Step() {
    constexpr float Acceleration = 0.5f, Braking = 0.07f, MaxSpeed = 7, MarkDistance = 30, Tolerance = 0.01f;
    const float before = _angle, left = before - _target;
    // The lowest value wins: the speed grows by 0.5 a frame up to 7, and within 100 degrees of the
    // target each frame covers 7% of what is left.
    _speed = std::min({_speed + Acceleration, left * Braking, MaxSpeed});
    _angle = before - _speed;
    _hasTicked = int(before / MarkDistance) != int(_angle / MarkDistance);
    return left >= Tolerance;
}

float GetSectorPosition(const std::vector<int>& rates, size_t index) {
    const int64_t total = std::accumulate(rates.begin(), rates.end(), int64_t(0));
    if (index >= rates.size() || total <= 0)
        throw Error("the wheel lacks that sector");
    float position = 0;
    // Adjacent centres are half of both sectors apart. For rates 10, 30, 60 and index 2 this adds
    // 20 and 45, which gives 0.65 of a turn.
    for (size_t i = 0; i < index; ++i)
        position += float(int64_t(rates[i]) + rates[i + 1]) / 2;
    return position / float(total);
}

} // namespace Zav
