#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/core/Transform.h"

namespace Zav {

/// Places objects by the screen's aspect ratio, once. Positions are given for two ratios, and others follow from them.
class GachaAnimationPositionAdjuster : public Component {
  public:
    void Start() override;

    /// The position for a screen of this size.
    Vector3 PositionFor(Vector2 screen) const;

    FIELDS(_targets, _aspectRatio1, _aspectRatio2, _minRatio, _maxRatio, _position1, _position2, _adjustX, _adjustY,
           _adjustZ)

  private:
    std::vector<Ptr<Transform>> _targets;
    // Ratios are widths and heights.
    Vector2 _aspectRatio1{16, 9}, _aspectRatio2{21, 9};
    Vector2 _minRatio{4, 3}, _maxRatio{21, 9};
    Vector3 _position1, _position2;
    bool _adjustX = false, _adjustY = false, _adjustZ = false;
};

} // namespace Zav
