#pragma once
#include "client/Namespace.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicEffects.h"

namespace Zav {

/// Sets the shape of a ring on a private copy of the graphic's material, such as "UI/Ring", so that it can be animated.
/// A material that draws no ring is left alone.
class GachaAnimationRingImage : public Component, public MaterialEffect {
  public:
    std::shared_ptr<Material> ChangeMaterial(const std::shared_ptr<Material>& material) override;
    void OnEnable() override { FieldsChanged(); }
    void OnDisable() override;
    void FieldsChanged() override;

    FIELDS(_radius, _startAngle, _endAngle, _angleOffset)

  private:
    float _radius = 1;                                        ///< of half the picture
    float _startAngle = 0, _endAngle = 360, _angleOffset = 0; ///< degrees, clockwise from the top

    Ptr<Graphic> _graphic;
    std::shared_ptr<Material> _material;
};

} // namespace Zav
