#pragma once
#include "client/Namespace.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicEffects.h"

namespace Zav {

/// Distorts the graphic on its object with animated noise, and dissolves it by `_CutoffAlpha`. Animations set the
/// parameters. A graphic whose material lacks them is drawn unchanged.
class LogoDistortion : public Component, public MaterialEffect {
  public:
    static constexpr std::string_view ColorPropertyId = "_Color", CutoffAlphaPropertyId = "_CutoffAlpha",
                                      SpeedPropertyId = "_Speed", NoiseScalePropertyId = "_NoiseScale",
                                      SubNoiseScalePropertyId = "_SubNoiseScale",
                                      SubNoiseAffectionPropertyId = "_SubNoiseAffection",
                                      ContrastPropertyId = "_Contrast", DistortionXPropertyId = "_DistortionX",
                                      DistortionYPropertyId = "_DistortionY";

    engine::Color _Color = engine::Color::White;
    float _CutoffAlpha = 0;
    Vector4 _Speed; ///< of the main noise (xy) and the fine noise (zw)
    Vector4 _NoiseScale{10, 10, 1, 1};
    Vector4 _SubNoiseScale{1.25f, 1.25f, 1, 1};
    float _SubNoiseAffection = 0.125f;
    float _Contrast = 2;
    float _DistortionX = 0.125f; ///< relative to the image's width
    float _DistortionY = 0.125f;

    std::shared_ptr<Material> ChangeMaterial(const std::shared_ptr<Material>& material) override;

    void OnEnable() override { MarkChanged(); }
    void OnDisable() override;
    void FieldsChanged() override { MarkChanged(); }

    FIELDS(_Color, _CutoffAlpha, _Speed, _NoiseScale, _SubNoiseScale, _SubNoiseAffection, _Contrast, _DistortionX,
           _DistortionY)

  private:
    void MarkChanged();

    Ptr<Graphic> _graphic;
    std::shared_ptr<Material> _copy;
};

} // namespace Zav
