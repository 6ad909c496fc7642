#pragma once
#include "client/Namespace.h"
#include "engine/core/Tween.h"

namespace Zav {

/// Rotates its object continuously.
class DORotator : public Component {
  public:
    void Start() override;

    FIELDS(_direction, _duration)

  private:
    Vector3 _direction{0, 0, 1}; ///< full rotations about each axis per `_duration`
    float _duration = 10;
};

/// Scales its object up and down. Disabling the component ends the animation permanently.
class DOScaler : public Component {
  public:
    void Start() override;
    void OnDisable() override { _tween.Stop(); }

    FIELDS(_duration, _scale, _easeType, _loops)

  private:
    float _duration = 1;
    Vector3 _scale{0.7f, 0.7f, 0.7f};
    Ease _easeType = Ease::OutQuad;
    int _loops = -1; ///< -1 for endless
    Tween _tween;
};

} // namespace Zav
