#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/core/Transform.h"

namespace Zav {

/// Positions objects once, depending on the screen's aspect ratio. Positions are given for two ratios, and interpolated
/// for others.
class GachaAnimationPositionAdjuster : public Component {
  public:
    void Start() override;

    /// The interpolated position for a screen of this size.
    Vector3 PositionFor(Vector2 screen) const;

    FIELDS(_targets, _aspectRatio1, _aspectRatio2, _minRatio, _maxRatio, _position1, _position2, _adjustX, _adjustY,
           _adjustZ)

  private:
    std::vector<Ptr<Transform>> _targets;
    // Each ratio is a width and a height:
    Vector2 _aspectRatio1{16, 9}, _aspectRatio2{21, 9};
    Vector2 _minRatio{4, 3}, _maxRatio{21, 9};
    Vector3 _position1, _position2;
    bool _adjustX = false, _adjustY = false, _adjustZ = false;
};

} // namespace Zav
