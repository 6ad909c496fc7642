/*
 * Rounds to decimals by scaling with a power of ten, rounding to an integer and scaling back; the
 * public functions differ only in the rounding function they pass.
 */
#include "engine/core/Rounding.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

double Round(double value, int decimals, double (*round)(double)) {
    static constexpr double Powers[] = {1e0, 1e1, 1e2,  1e3,  1e4,  1e5,  1e6,  1e7,
                                        1e8, 1e9, 1e10, 1e11, 1e12, 1e13, 1e14, 1e15};
    // Clamping keeps the index inside the table.
    double power = Powers[std::clamp(decimals, 0, 15)], scaled = value * power;
    // A double this large has no fractional digits to round.
    return std::abs(scaled) < 0x1p52 ? round(scaled) / power : value;
}

} // namespace

// 0.125 to 2 decimals scales to 12.5 and gives 0.12 here, but 0.13 in the function below.
double RoundHalfToEven(double value, int decimals) { return Round(value, decimals, std::nearbyint); }

double RoundHalfAwayFromZero(double value, int decimals) { return Round(value, decimals, std::round); }

} // namespace engine
