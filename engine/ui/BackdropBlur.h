#pragma once
#include "engine/draw/RenderTexture.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Shows a blurred copy of what is behind it, as the backdrop of a popup. It captures the image when first painted and
/// keeps it until disabled.
class BackdropBlur final : public Graphic {
  public:
    /// In units of the reference screen.
    void SetRadius(float value) { Set(_radius, value); }

    /// Captures a new image every frame.
    void SetLive(bool value) { _isLive = value; }

    /// Whether it has its image and completely covers this area of the render target.
    bool Hides(const Rect& area, const Matrix& toTarget) const;

    void OnDisable() override { _picture.reset(); }

    MORE_FIELDS(Graphic, _radius, _isLive)

  protected:
    void Paint(const Matrix& toTarget, float alpha) override;

  private:
    float _radius = 8;
    bool _isLive = false;
    std::shared_ptr<RenderTexture> _picture;
};

} // namespace engine
