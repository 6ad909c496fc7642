/*
 * Stateless helpers that format numbers, step through enum values and compute simple statistics.
 */
#pragma once
#include "client/Namespace.h"
#include "engine/core/Enum.h"
#include "framework/extensions/StringExtensions.h"

namespace Zav {

using Zarodor::Extensions::GetOrdinal;

inline std::string ToCommaString(int64_t number) { return Zarodor::Extensions::ToStringWithComma(number); }

inline float ToValueMB(int64_t bytes) { return float(double(bytes) / 1024 / 1024); }
inline std::string ToMB(int64_t bytes) { return Format("{0:0.00}MB", ToValueMB(bytes)); }

/// The value `step` positions further in the declaration, wrapping around.
template <NamedEnum E> E GetNext(E value, int step = 1) {
    const auto values = ValuesOf<E>();
    const int count = int(values.size()), place = int(std::ranges::find(values, value) - values.begin());
    // Adding `count` after the first remainder handles negative steps: with 4 values, place 0 and
    // step -1 give (-1 + 4) % 4 = 3, the last value.
    return values[size_t(((place + step) % count + count) % count)];
}

// Statistics.

/// The population variance.
inline float GetVariance(const std::vector<float>& values) {
    double sum = 0, squares = 0;
    for (float value : values)
        sum += value, squares += double(value) * value;
    const double count = double(values.size());
    // The mean of the squares minus the square of the mean: 1 and 3 give (10 - 16 / 2) / 2 = 1. An
    // empty list gives 0.
    return values.empty() ? 0 : float((squares - sum * sum / count) / count);
}

inline Vector2 Average(const std::vector<Vector2>& points) {
    Vector2 sum;
    for (Vector2 point : points)
        sum = sum + point;
    // Without points the sum is returned as it is, which avoids dividing by zero.
    return points.empty() ? sum : sum / float(points.size());
}

inline Vector2 InvertScale(Vector2 a, Vector2 b) { return {a.x / b.x, a.y / b.y}; }

} // namespace Zav
