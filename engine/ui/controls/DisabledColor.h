#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/ui/GraphicEffects.h"

namespace engine {

/// The colour that a graphic has while the control that it belongs to is switched off. What a group switches off, often
/// for a moment, keeps its look.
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
