#pragma once
#include "client/Namespace.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Image.h"

namespace Zav {

/// Shows a texture, masked by its sprite including soft edges.
class UISoftMaskImage : public Image, public MeshEffect {
  public:
    static constexpr std::string_view ShaderName = "Hidden/UI/SoftMask", ShaderMaskPropertyName = "_ColorTex";

    virtual void SetColorTexture(std::shared_ptr<Texture> texture);
    void Awake() override { SetColorTexture(_colorTexture); }

    MORE_FIELDS(Image, optional(_colorTexture))

  protected:
    void ChangeMesh(Mesh& mesh) override;
    /// Returns the texture coordinates for a point of the rectangle; both range from 0 to 1.
    virtual Vector2 ToTexturePoint(Vector2 point) const { return point; }

    std::shared_ptr<Texture> _colorTexture;
};

/// Shows the centre of the texture, cropped to the sprite's aspect ratio.
class UIFixedSoftMaskImage : public UISoftMaskImage {
  protected:
    Vector2 ToTexturePoint(Vector2 point) const override;
};

/// Rotates the texture continuously about its centre.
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
