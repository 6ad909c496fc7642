#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/GrowthMasters.h"

namespace Zav {

class RewardIcon;

class EventGrowthGoBattlePopupRewardCell : public Component {
  public:
    Task<> SetDataAsync(const GrowthBattleEnemyRewardMaster& master);

    FIELDS(_reward)

  private:
    Ptr<RewardIcon> _reward;
};

/// Announces the opponent that waits on the block. The player goes on to choose a song, or leaves to the event top.
class EventGrowthGoBattlePopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(GrowthBattleEnemyMaster::Row enemyMaster, EventMaster::Row eventMaster);
    /// The player wants to choose a song.
    const Event<>& OnGoLive() const { return _onGoLive; }

    MORE_FIELDS(ZavPopupContentBase, _enemyImage, _enemyName, _targetScore, copied(_reward), _emptyMessage)

  private:
    void ShowRewards(int enemyId);

    Ptr<RawImage> _enemyImage;
    Ptr<Label> _enemyName, _targetScore;
    Ptr<EventGrowthGoBattlePopupRewardCell> _reward;
    Ptr<GameObject> _emptyMessage;
    Event<> _onGoLive{*this};
};

} // namespace Zav
