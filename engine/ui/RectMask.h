#pragma once
#include "engine/core/RectTransform.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Sprite.h"

namespace engine {

/// Clips its descendants, and their touches, to its rectangle. It does nothing while disabled.
class RectMask final : public Component {
  public:
    /// The usual softness of an edge behind which the content goes on.
    static constexpr float EdgeFade = 56;

    /// The distances of the edges from those of the rectangle, positive inwards.
    void SetPadding(Borders value) { _padding = value; }

    /// The width of the fade-out at each edge. A `ScrollView` sets that of its viewport.
    Borders Softness() const { return _softness; }
    void SetSoftness(Borders value) { _softness = value; }
    bool IsSoft() const { return _softness != Borders(); }

    /// The visible area, relative to the pivot.
    Rect Area() const;
    /// The same area as a mesh, transparent where it fades out.
    void GetShape(Mesh& mesh) const;

    FIELDS(_padding, _softness)

  private:
    Borders _padding, _softness;
};

} // namespace engine
