#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

/// A turntable of the club room. The middle follows the record in steps.
class ClubCustomizeDisc : public Component {
  public:
    static constexpr float CenterStep = 8; ///< degrees

    /// It goes on from where it stopped.
    void StartRotate() { SetEnabled(true); }
    void StopRotate() { SetEnabled(false); }

    void Update() override;

    FIELDS(_center)

  private:
    Ptr<Transform> _center;
    float _time = 0; ///< seconds that it has turned
};

} // namespace Zav
