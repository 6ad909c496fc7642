#pragma once
#include "engine/draw/RenderTexture.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Shows what lies behind it, blurred: what a popup stands before. It keeps the picture that it takes when it is first
/// painted, until it is switched off.
class BackdropBlur final : public Graphic {
  public:
    /// In units of the reference screen.
    float Radius() const { return _radius; }
    void SetRadius(float value) { Set(_radius, value); }

    /// Takes a new picture in every frame.
    void SetLive(bool value) { _isLive = value; }

    /// Whether it has its picture and lets nothing through in a part of the renderer's target.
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
