#pragma once
#include "client/ui/controls/Gauge.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/events/EventRaid.h"

namespace Zav {

class RewardIcon;

/// A special boss of a raid, with the reward for the last of its HP.
class RaidSpecialBossView : public Component {
  public:
    void Initialize(const RaidBossInfo& info);

    FIELDS(_bossHPGauge, _bossBannerImage, _hpPercentBeforePoint, _bossNumberText, _rewardIcon, _rewardHonorIcon)

  private:
    void ShowReward(int bossId);

    Ptr<GaugeMilestone> _bossHPGauge;
    Ptr<RawImage> _bossBannerImage;
    Ptr<Label> _hpPercentBeforePoint, _bossNumberText;
    Ptr<RewardIcon> _rewardIcon, _rewardHonorIcon; ///< each is shown with its parent
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
};

} // namespace Zav
