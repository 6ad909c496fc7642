#pragma once
#include "client/live/results/LiveResultPanels.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/EventAggregationBaseMaster.h"

namespace Zav {

class LoopText;
class RewardIcon;

/// The next reward for an event's points, and how many points it still needs. May be filled again.
class EventNextRewardView : public LiveResultAnimationPanelBase {
  public:
    static constexpr std::string_view TemplatePath = "live/results/events/NextReward";

    void SetData(EventAggregationBaseMaster::Row aggregation, int points);
    /// For the audience of a rave, which may shrink: the next reward is the one after the last that was received.
    void SetRaveData(EventAggregationBaseMaster::Row aggregation, int points, int lastRewardPoint);

    MORE_FIELDS(LiveResultAnimationPanelBase, _progress, _complete, _nextRewardParent, _nextRewardStillNeededPoints,
                _nextRewardNameLoopText, _nextRewardIcon, optional(_eventFinishedObject))

  private:
    void Show(const EventAggregationBaseMaster& aggregation, const std::vector<RowOf<EventPointRewardMaster>>& rewards,
              int points, int reachedPoints);

    Ptr<GameObject> _progress, _complete, _nextRewardParent;
    Ptr<Label> _nextRewardStillNeededPoints;
    Ptr<LoopText> _nextRewardNameLoopText;
    Ptr<RewardIcon> _nextRewardIcon;
    Ptr<GameObject> _eventFinishedObject; ///< in place of the points

    Zarodor::AutoCancellationTokenSource _nextRewardNameLoopTextCanceller{*this};
};

} // namespace Zav
