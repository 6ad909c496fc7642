#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"

namespace Zav {

/// An image whose corners can be moved. Touches are tested against the distorted shape.
class DistortableImage : public Image {
  public:
    /// Offsets of the corners. Call `MarkChanged` after changing them.
    Vector2 TopLeftPosition, BottomLeftPosition, TopRightPosition, BottomRightPosition;

    bool Hits(Vector2 localPoint) const override;

    MORE_FIELDS(Image, TopLeftPosition, BottomLeftPosition, TopRightPosition, BottomRightPosition)

  protected:
    void Fill(Mesh& mesh) const override;
};

} // namespace Zav
