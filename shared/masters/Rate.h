#pragma once
#include "engine/core/Rounding.h"

#include <algorithm>
#include <climits>

namespace Shared {

/// The whole part of `value` times a rate from a table. No `float` is exactly 1.4, but 100 times 1.4 is 140.
inline int MultiplyByRate(int value, float rate) {
    constexpr int Decimals = 4;
    const double product = value * engine::RoundHalfToEven(double(rate), Decimals);
    return int(std::clamp<double>(engine::RoundHalfToEven(product, Decimals), INT_MIN, INT_MAX));
}

} // namespace Shared
