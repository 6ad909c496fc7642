#pragma once
#include "client/Namespace.h"
#include "engine/core/Fields.h"

namespace Zav {

/// From 0 at 0 to 1 at 1 by a power that begins a little later than its steep or flat start.
class OffsetPowEase {
  public:
    OffsetPowEase(float pow, float offset)
        : _pow(pow), _offset(offset), _offsetPow(std::pow(offset, pow)), _max(std::pow(offset + 1, pow) - _offsetPow) {}

    /// Goes on beyond 1; below 0 it soon stands still.
    float Convert(float t) const { return (std::pow(std::max(_offset + t, 0.f), _pow) - _offsetPow) / _max; }

  private:
    float _pow, _offset, _offsetPow, _max;
};

/// Leads from one value to another as things come down the lanes.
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
