#pragma once
#include "client/Namespace.h"
#include "engine/draw/WorldRenderer.h"

namespace Zav {

/// A line drawing of a record with its tone arm. A clip draws it by animating `_drawn` from 0 to 1.
class RecordSymbol : public MeshRenderer {
  public:
    void Awake() override { Fill(); }
    void FieldsChanged() override { Fill(); }

    MORE_FIELDS(MeshRenderer, _radius, _thickness, _drawn)

  private:
    void Fill();
    void AddArc(float radius, float thickness, float from, float to);
    void AddLine(Vector2 from, Vector2 to, float thickness);

    float _radius = 420, _thickness = 8;
    float _drawn = 1;
};

} // namespace Zav
