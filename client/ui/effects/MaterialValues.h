#pragma once
#include "client/Namespace.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicEffects.h"

namespace Zav {

/// Draws its graphic with a separate copy of the material, to which the component's values are applied, so that clips
/// can animate them. A material that lacks one of the properties is used unchanged.
class MaterialValues : public Component, public MaterialEffect {
  public:
    std::shared_ptr<Material> ChangeMaterial(const std::shared_ptr<Material>& material) final;
    void OnEnable() override { FieldsChanged(); }
    void OnDisable() override { FieldsChanged(); }
    void FieldsChanged() override;

  protected:
    virtual std::vector<std::pair<const char*, Vector4>> Values() const = 0;
};

} // namespace Zav
