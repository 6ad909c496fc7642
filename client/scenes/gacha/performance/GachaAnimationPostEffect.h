#pragma once
#include "client/Namespace.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"

// Post-processing effects for the camera of the draw animation.

namespace Zav {

/// A material that is applied to the whole frame.
class GachaAnimationPostEffect : public Component {
  public:
    /// This effect's own copy of the material, which may be changed.
    const std::shared_ptr<Material>& EffectMaterial();
    /// Called every frame, to apply values that the timeline has changed.
    virtual void UpdateMaterial() {}

    FIELDS(_effectMaterial)

  private:
    std::shared_ptr<Material> _effectMaterial, _materialCache;
};

/// Shifts blocks of the frame horizontally.
class BlockDistortionPostEffect : public GachaAnimationPostEffect {
  public:
    static constexpr float DistortionUnit = 1000;

    float DistortionX = 0; ///< thousandths of the frame's width

    void UpdateMaterial() override;

    MORE_FIELDS(GachaAnimationPostEffect, DistortionX)
};

/// Applies an effect to the frames of the camera on its object. Enable it only while there is an effect.
class GachaAnimationPostEffectApplier : public Component, public CameraEffect {
  public:
    Ptr<GachaAnimationPostEffect> CurrentEffect;

    void Awake() override { SetEnabled(false); }
    void Apply(const std::shared_ptr<RenderTexture>& picture, const std::shared_ptr<RenderTexture>& target) override;
};

} // namespace Zav
