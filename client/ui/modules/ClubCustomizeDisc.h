#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

/// A turntable in the club. Its centre follows the record in steps.
class ClubCustomizeDisc : public Component {
  public:
    static constexpr float CenterStep = 8; ///< degrees

    /// Continues at the last angle.
    void StartRotate() { SetEnabled(true); }
    void StopRotate() { SetEnabled(false); }

    void Update() override;

    FIELDS(_center)

  private:
    Ptr<Transform> _center;
    float _time = 0; ///< seconds of rotation so far
};

} // namespace Zav
