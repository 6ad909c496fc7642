#pragma once
#include "client/Namespace.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicEffects.h"

namespace Zav {

/// Sets "_Radius" and "_Thickness" on a private copy of the graphic's material, such as "UI/Triangle", so that they can
/// be animated. A material without both is left alone.
class ImageTriangle : public Component, public MaterialEffect {
  public:
    std::shared_ptr<Material> ChangeMaterial(const std::shared_ptr<Material>& material) override;
    void OnEnable() override { FieldsChanged(); }
    void OnDisable() override { FieldsChanged(); }
    void FieldsChanged() override;

    FIELDS(_radius, _thickness)

  private:
    float _radius = 0.75f, _thickness = 0.01f;
};

} // namespace Zav
