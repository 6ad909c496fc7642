#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/ui/GraphicEffects.h"

namespace engine {

/// A graphic's colour while its control is not interactable. A control disabled through a canvas group, often briefly,
/// keeps its look.
class DisabledColor final : public Component, public MeshEffect {
  public:
    void ChangeMesh(Mesh& mesh) override;
    void OnEnable() override;
    void OnDisable() override;

    FIELDS(_color)

  private:
    Color _color = Color::White;
};

} // namespace engine
