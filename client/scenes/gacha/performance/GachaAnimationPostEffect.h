#pragma once
#include "client/Namespace.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"

// Effects on the whole picture of the performance's camera.

namespace Zav {

/// A material for the whole picture.
class GachaAnimationPostEffect : public Component {
  public:
    /// This effect's own copy, which may be changed.
    const std::shared_ptr<Material>& EffectMaterial();
    /// Called for every picture, to pass on what the timeline has changed.
    virtual void UpdateMaterial() {}

    FIELDS(_effectMaterial)

  private:
    std::shared_ptr<Material> _effectMaterial, _materialCache;
};

/// Shifts blocks of the picture to the side.
class BlockDistortionPostEffect : public GachaAnimationPostEffect {
  public:
    static constexpr float DistortionUnit = 1000;

    float DistortionX = 0; ///< thousandths of the picture's width

    void UpdateMaterial() override;

    MORE_FIELDS(GachaAnimationPostEffect, DistortionX)
};

/// Draws the picture of the camera on its object through an effect. Enable it for as long as there is one.
class GachaAnimationPostEffectApplier : public Component, public PictureEffect {
  public:
    Ptr<GachaAnimationPostEffect> CurrentEffect;

    void Awake() override { SetEnabled(false); }
    void Apply(const std::shared_ptr<RenderTexture>& picture, const std::shared_ptr<RenderTexture>& target) override;
};

} // namespace Zav
