#pragma once
#include "client/Namespace.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Image.h"

namespace Zav {

/// Shows a texture through the shape of its sprite, soft edges included.
class UISoftMaskImage : public Image, public MeshEffect {
  public:
    static constexpr std::string_view ShaderName = "Hidden/UI/SoftMask", ShaderMaskPropertyName = "_ColorTex";

    virtual void SetColorTexture(std::shared_ptr<Texture> texture);
    void Awake() override { SetColorTexture(_colorTexture); }

    MORE_FIELDS(Image, optional(_colorTexture))

  protected:
    void ChangeMesh(Mesh& mesh) override;
    /// The point of the texture that shows at a point of the rectangle; both run from 0 to 1.
    virtual Vector2 ToTexturePoint(Vector2 point) const { return point; }

    std::shared_ptr<Texture> _colorTexture;
};

/// Shows the centre of the texture, cropped to the aspect ratio of the sprite.
class UIFixedSoftMaskImage : public UISoftMaskImage {
  protected:
    Vector2 ToTexturePoint(Vector2 point) const override;
};

/// Keeps turning the texture about its centre.
class UIRotateSoftMaskImage : public UISoftMaskImage {
  public:
    void Update() override { MarkChanged(); }

    MORE_FIELDS(UISoftMaskImage, _speed)

  protected:
    Vector2 ToTexturePoint(Vector2 point) const override;

  private:
    float _speed = 1; ///< radians per second
};

} // namespace Zav
