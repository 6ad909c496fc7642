#pragma once
#include "client/ui/controls/Gauge.h"
#include "client/ui/lists/CenteredList.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/RaidRewardMasters.h"

// The points that a player collects on each boss of a raid, and the rewards for them.

namespace Zav {

class RewardIcon;

/// Keyed by boss.
using RaidLocalPoints = std::map<int, int>;

/// Asks the server, and adds the other bosses that count points alone. If the event is over, the player is told and led
/// home.
Task<RaidLocalPoints> LoadRaidLocalPointsAsync(EventMaster::Row event);

/// The points that every boss has, and the rewards for them by points. Both are empty without bosses.
struct SharedLocalPoints {
    int Points = 0;
    RaidBossLocalPointGroupMaster::Details Rewards;
};
SharedLocalPoints GetSharedLocalPoints(const RaidLocalPoints& localPoints);

/// A boss with the player's points, the next reward and the way to the last one.
class RaidBossLocalPointCellView : public SelectableListItemViewBase<std::pair<int, int>> {
  public:
    /// The boss's id, and the points.
    void UpdateData(const std::pair<int, int>& data) override;

    MORE_FIELDS(SelectableListItemViewBase, _nextReward, _pointName, _pointText, _percentageBeforePoint, _gauge,
                _backgroundImage)

  private:
    Ptr<RewardIcon> _nextReward; ///< shown with its parent
    Ptr<Label> _pointName, _pointText, _percentageBeforePoint;
    Ptr<GaugeMilestone> _gauge;
    Ptr<RawImage> _backgroundImage;
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this}, _loadRewardCanceller{*this};
};

class RaidBossLocalPointSelectListView : public CenteredList<RaidBossLocalPointCellView, std::pair<int, int>> {};

struct LocalPointRewardListContext {
    RaidLocalPoints LocalPoints;
    bool IsAllBossReward = false; ///< every boss of the reward's group must reach it
};

class LocalPointRewardCell
    : public Zarodor::List::ListItemViewBase<RaidBossLocalPointBonusDetailMaster::Row, LocalPointRewardListContext> {
  public:
    void UpdateData(const RaidBossLocalPointBonusDetailMaster::Row& raidBossLocalPoint) override;

    FIELDS(_rewardText, _rewardPointText, _stockRewardIcon, _receivedObject)

  private:
    Ptr<Label> _rewardText, _rewardPointText;
    Ptr<RewardIcon> _stockRewardIcon;
    Ptr<GameObject> _receivedObject;
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
};

/// Rewards for points, with a mark on those that were reached.
class LocalPointRewardsView
    : public Zarodor::List::VerticalGridListManager<LocalPointRewardCell, RaidBossLocalPointBonusDetailMaster::Row,
                                                    LocalPointRewardListContext> {
  public:
    void Initialize(RaidLocalPoints localPoints, bool isAllBossReward) {
        VerticalGridListManager::Initialize({std::move(localPoints), isAllBossReward});
    }
    /// Lists what needs more than these points first.
    void Show(RaidBossLocalPointGroupMaster::Details rows, int points);
};

} // namespace Zav
