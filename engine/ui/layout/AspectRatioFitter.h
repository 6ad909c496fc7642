#pragma once
#include "engine/ui/layout/Layout.h"

namespace engine {

ENUM(AspectMode, Unconstrained, WidthControlsHeight, HeightControlsWidth,
     FitInParent,    ///< as large as it can be inside the parent
     EnvelopeParent) ///< as small as it can be and still cover the parent

/// Keeps its object's aspect ratio. While disabled, the object keeps its current size.
class AspectRatioFitter final : public LayoutController {
  public:
    /// Width divided by height.
    float AspectRatio() const { return _aspectRatio; }
    void SetAspectRatio(float value) { _aspectRatio = value, MarkChanged(); }
    void SetMode(AspectMode value) { _mode = value, MarkChanged(); }

    FIELDS(_mode, _aspectRatio)

  protected:
    void FitSelf(Axis axis) override;
    void Arrange(Axis axis) override;

  private:
    void Resize(Vector2 size);

    AspectMode _mode = AspectMode::Unconstrained;
    float _aspectRatio = 1;
};

} // namespace engine
