#pragma once
#include "engine/core/RectTransform.h"
#include "engine/scene/TextTree.h"

#include <optional>

namespace engine {

/// Where a rectangle lies in that of its parent, in the words of a text:
///
/// `left=32 right=32 top height=96`: distances from the edges; an edge without a value has the distance 0. Two opposite
/// edges stretch it. `x` and `y` move it, `center` hangs it on the middle. What says nothing about an axis fills it, or
/// with a size lies in its middle.
class Placement {
  public:
    /// False when the entry says nothing about the place.
    bool Take(const TextEntry& entry);

    /// Changes what the other one speaks about. Raises an error when that contradicts itself.
    void Lay(const Placement& other);

    void Apply(RectTransform& rect) const;

  private:
    struct Axis {
        std::optional<float> low, high, size, offset;
        bool isCentered = false;

        void Lay(const Axis& other);
        /// The place along this axis; the pivot is changed where it is not given.
        void Apply(float Vector2::* axis, RectTransform& rect, bool isPivotGiven) const;
    };

    Axis _x, _y;
    std::optional<Vector2> _pivot;
};

} // namespace engine
