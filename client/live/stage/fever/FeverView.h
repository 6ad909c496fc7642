#pragma once
#include "client/live/score/FeverManager.h"
#include "client/live/stage/fever/FeverAnimations.h"

namespace Zav {

class LiveNormalCutinManager;

/// Shows the animations and voices of a fever. Inactive in lives without one.
class FeverView : public Component {
  public:
    void Awake() override;
    void Update() override;

    FIELDS(link(_feverManager), link(_cutinManager), link(_gauge), link(_fullCharge), many(4, _characters))

  private:
    void OnStatusChanged(FeverStatus status);
    void ShowMember(size_t place);
    void HideMembers(void (FeverAnimationBase::*end)());

    Ptr<FeverManager> _feverManager;
    Ptr<LiveNormalCutinManager> _cutinManager;
    Ptr<FeverGauge> _gauge;
    Ptr<FeverFullChargeAnimation> _fullCharge;
    std::vector<Ptr<FeverCharacterCutin>> _characters; ///< by position in the room
    FeverStatus _status = FeverStatus::Disabled;
};

} // namespace Zav
