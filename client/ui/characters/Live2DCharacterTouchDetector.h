#pragma once
#include "client/ui/characters/Live2DCharacterController.h"

namespace Zarodor::Addons::Live2D {

/// Detects presses on the model itself, not on the empty parts of its display.
class Live2DCharacterTouchDetector final : public Component {
  public:
    const Stream<>& OnTouched() const { return _touchedSubject; }

    void Awake() override { _characterController = GetComponent<Live2DCharacterController>(); }
    void Update() override;

  private:
    bool TouchDetected() const;

    Ptr<Live2DCharacterController> _characterController;
    Subject<> _touchedSubject;
};

} // namespace Zarodor::Addons::Live2D
