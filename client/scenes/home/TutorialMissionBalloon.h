#pragma once
#include "client/Namespace.h"
#include "client/ui/controls/NumberBadge.h"
#include "client/ui/rewards/RewardIcon.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// Shows the next beginners' mission with its reward. A tap opens all of them.
class TutorialMissionBalloon : public Component {
  public:
    /// Hidden when no mission is left.
    Task<> InitializeAsync(bool isShowBeginnersButton, int unrewardedBeginnerMissionCount);

    void Start() override;

    FIELDS(_missionBalloonButton, _receiveNumBadge, _missionText, _rewardIcon)

  private:
    Ptr<Button> _missionBalloonButton;
    Ptr<NumberBadge> _receiveNumBadge;
    Ptr<Label> _missionText;
    Ptr<RewardIcon> _rewardIcon;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
    bool _isInitialized = false;
};

} // namespace Zav
