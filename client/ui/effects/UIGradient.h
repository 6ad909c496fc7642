#pragma once
#include "client/Namespace.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GraphicEffects.h"

namespace Zav {

/// Multiplies the colours of the graphic on its object by a horizontal gradient.
class UIGradient : public Component, public MeshEffect {
  public:
    void SetColor(Color leftColor, Color rightColor);
    void ChangeMesh(Mesh& mesh) override;
    void FieldsChanged() override;

    FIELDS(_leftColor, _rightColor)

  private:
    Color _leftColor = Color::White, _rightColor = Color::White;
};

} // namespace Zav
