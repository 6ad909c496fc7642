#pragma once
#include "client/Namespace.h"

#include <vector>

namespace Zav {

/// The turning of a wheel, frame by frame: it speeds up, then slows down and stops on its target without passing it.
class RouletteSpin {
  public:
    /// Three full turns, and then this share of a turn.
    explicit RouletteSpin(float targetRate) : _target(-(targetRate + 3) * 360) {}

    /// Returns false after the last step.
    bool Step();

    /// In degrees; it falls from 0.
    float Angle() const { return _angle; }
    /// Whether the last step passed a mark, of which there is one every 30 degrees.
    bool HasTicked() const { return _hasTicked; }

  private:
    float _target, _angle = 0, _speed = 0; ///< the speed in degrees a frame
    bool _hasTicked = false;
};

/// Where the middle of a sector lies on a wheel whose sectors are as large as their rates, in turns from the middle of
/// the first one. Throws for an index without a rate.
float GetSectorPosition(const std::vector<int>& rates, size_t index);

} // namespace Zav
