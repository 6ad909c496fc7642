#pragma once
#include "client/Namespace.h"
#include "engine/core/Math.h"

#include <vector>

namespace Zav {

/// A Catmull-Rom spline through waypoints, parametrized by length.
class MapPath {
  public:
    /// Needs at least one point.
    MapPath(const std::vector<Vector2>& wayPoints, bool isClosed);

    /// The position after a fraction of the length. A closed path wraps around; an open one stops at its ends.
    Vector2 At(float progress) const;
    /// The straight distance to the nearer end.
    float DistanceToEnds(Vector2 position) const;
    bool IsClosed() const { return _isClosed; }

  private:
    std::vector<Vector2> _samples;
    std::vector<float> _distances; ///< the distance along the path, for each sample
    bool _isClosed;
};

} // namespace Zav
