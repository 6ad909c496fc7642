#pragma once
#include "engine/core/RectTransform.h"
#include "engine/scene/TextTree.h"

#include <optional>

namespace engine {

/// A rectangle's placement in its parent, as written in a template:
///
/// `left=32 right=32 top height=96`: distances from the edges, 0 without a value. Two opposite edges stretch it. `x`
/// and `y` offset it, and `center` anchors it to the middle. An axis without an edge fills the parent, or is centred if
/// it has a size.
class Placement {
  public:
    /// Returns false when the entry is not about placement.
    bool Take(const TextEntry& entry);

    /// Overrides what the other placement specifies. Throws when that contradicts itself.
    void Lay(const Placement& other);

    void Apply(RectTransform& rect) const;

  private:
    struct Axis {
        std::optional<float> low, high, size, offset;
        bool isCentered = false;

        void Lay(const Axis& other);
        /// Applies this axis; the pivot is adjusted unless it was given.
        void Apply(float Vector2::* axis, RectTransform& rect, bool isPivotGiven) const;
    };

    Axis _x, _y;
    std::optional<Vector2> _pivot;
};

} // namespace engine
