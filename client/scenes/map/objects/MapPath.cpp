/*
 * Turns waypoints into short straight pieces along a spline and stores the running length at each
 * sample. Lookups search those lengths, so equal steps of progress cover equal distances however
 * unevenly the waypoints lie.
 */
#include "client/scenes/map/objects/MapPath.h"

namespace Zav {
namespace {

constexpr int SamplesPerSegment = 10;

/// Interpolates between `b` and `c`.
Vector2 CatmullRom(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) {
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + ((b - c) * 3 + d - a) * (t * t * t)) / 2;
}

} // namespace

MapPath::MapPath(const std::vector<Vector2>& wayPoints, bool isClosed)
    : _samples{wayPoints.at(0)}, _distances{0}, _isClosed(isClosed) {
    const int count = int(wayPoints.size());
    const auto point = [&](int i) {
        // Gives the ends of a path their missing neighbours. With four points, a closed path maps
        // -1 to 3 and 5 to 1; an open one repeats its end points.
        return wayPoints[size_t(isClosed ? (i + count) % count : std::clamp(i, 0, count - 1))];
    };
    // A closed path has one more segment, from the last point back to the first.
    for (int segment = 0; segment < (isClosed ? count : count - 1); ++segment)
        for (int step = 1; step <= SamplesPerSegment; ++step) {
            const Vector2 sample = CatmullRom(point(segment - 1), point(segment), point(segment + 1),
                                              point(segment + 2), float(step) / SamplesPerSegment);
            _distances.push_back(_distances.back() + (sample - _samples.back()).Length());
            _samples.push_back(sample);
        }
}

Vector2 MapPath::At(float progress) const {
    const float distance = (_isClosed ? progress - std::floor(progress) : Clamp01(progress)) * _distances.back();
    // The first sample beyond the distance. Index 0 is impossible, because its distance is 0, and
    // the divisor below is positive even if waypoints coincide.
    const auto next = size_t(std::ranges::upper_bound(_distances, distance) - _distances.begin());
    if (next == _samples.size())
        return _samples.back();
    return Lerp(_samples[next - 1], _samples[next],
                (distance - _distances[next - 1]) / (_distances[next] - _distances[next - 1]));
}

float MapPath::DistanceToEnds(Vector2 position) const {
    return std::min((position - _samples.front()).Length(), (position - _samples.back()).Length());
}

} // namespace Zav
