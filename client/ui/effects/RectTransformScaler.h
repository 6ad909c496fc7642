#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// Scales its rectangle uniformly to fit the parent, and positions it there.
class RectTransformScaler : public Component {
  public:
    NESTED_ENUM(ScaleMode, Horizontal, Vertical, Min, Max)
    NESTED_ENUM(HorizontalAnchor, Center, Left, Right)
    NESTED_ENUM(VerticalAnchor, Center, Top, Bottom)

    /// Fractions of the parent's size, shared by all scalers that use margins. Existing scalers must call `Apply`
    /// again.
    static void SetNormalizedMargin(float left, float right, float top, float bottom);

    void Apply();
    void Start() override { Apply(); }

    FIELDS(_scaleMode, _horizontalAnchor, _verticalAnchor, _useMargin)

  private:
    float ChooseScale(Vector2 fit) const;

    ScaleMode _scaleMode = ScaleMode::Horizontal;
    HorizontalAnchor _horizontalAnchor = HorizontalAnchor::Center;
    VerticalAnchor _verticalAnchor = VerticalAnchor::Center;
    bool _useMargin = false;
};

} // namespace Zav
