#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "shared/events/Sugoroku.h"

namespace Zav {

/// How many moves the player can make. The points are those of the player's record.
class SugorokuMapActionStatusView : public Component {
  public:
    static constexpr int UpdateIntervalMilliseconds = 300;

    void SetStatusData(SugorokuFreeTrialInfo freeTrialInfo) {
        _freeTrialInfo = freeTrialInfo;
        _nextUpdate = 0; // shown at once
    }

    void Update() override;

    FIELDS(_movableCountText, _actionRecoveryTimeText, _freeTrialText)

  private:
    Ptr<Label> _movableCountText, _actionRecoveryTimeText, _freeTrialText;
    SugorokuFreeTrialInfo _freeTrialInfo;
    double _nextUpdate = 0;
};

} // namespace Zav
