#pragma once
#include "client/Namespace.h"
#include "engine/core/Fields.h"

namespace Zav {

/// A power function through (0, 0) and (1, 1). `offset` shifts its start away from the steep or flat part at zero.
class OffsetPowEase {
  public:
    OffsetPowEase(float pow, float offset)
        : _pow(pow), _offset(offset), _offsetPow(std::pow(offset, pow)), _max(std::pow(offset + 1, pow) - _offsetPow) {}

    /// `t` may exceed 1. Far below 0 the result stays constant.
    float Convert(float t) const { return (std::pow(std::max(_offset + t, 0.f), _pow) - _offsetPow) / _max; }

  private:
    float _pow, _offset, _offsetPow, _max;
};

/// Interpolates between two values with the perspective of the lanes.
struct LerpVector3 {
    Vector3 From; ///< at the judgement line
    Vector3 To;   ///< at the far end

    Vector3 Lerp(float t) const { return engine::Lerp(From, To, Clamp01(_ease.Convert(t))); }
    Vector3 LerpUnclamped(float t) const { return engine::Lerp(From, To, _ease.Convert(t)); }

    FIELDS(From, To)

  private:
    static inline const OffsetPowEase _ease{1.15f, 0.03f};
};

} // namespace Zav
