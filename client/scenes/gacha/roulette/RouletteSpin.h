#pragma once
#include "client/Namespace.h"

#include <vector>

namespace Zav {

/// Calculates the rotation of a wheel frame by frame: it speeds up, then slows down and stops exactly on its target.
class RouletteSpin {
  public:
    /// `targetRate` is a fraction of a turn, added to three full turns.
    explicit RouletteSpin(float targetRate) : _target(-(targetRate + 3) * 360) {}

    /// Returns false after the last step.
    bool Step();

    /// In degrees, decreasing from 0.
    float Angle() const { return _angle; }
    /// Whether the last step passed one of the marks, which are 30 degrees apart.
    bool HasTicked() const { return _hasTicked; }

  private:
    float _target, _angle = 0, _speed = 0; ///< `_speed` is in degrees per frame
    bool _hasTicked = false;
};

/// Returns the centre of a sector, in turns from the centre of the first one. The sectors are proportional to the
/// rates. Throws if the sector's rate is missing or zero.
float GetSectorPosition(const std::vector<int>& rates, size_t index);

} // namespace Zav
