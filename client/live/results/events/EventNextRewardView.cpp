/*
 * Finds the first reward that lies above a reached number of points, then shows its icon, its name
 * and the points still missing. Both setters end in Show: for event points the current number is
 * also the reached one, while a rave passes the two separately. Show also switches between the
 * progress, complete and finished objects.
 */
#include "client/live/results/events/EventNextRewardView.h"

#include "client/api/DateTimeHelper.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/rewards/RewardIcon.h"
#include "shared/masters/EventRewardMasters.h"

COMPONENT(Zav::EventNextRewardView)

namespace Zav {

void EventNextRewardView::SetData(EventAggregationBaseMaster::Row aggregation, int points) {
    Show(*aggregation, aggregation->GetEventPointRewardMasters(), points, points);
}

void EventNextRewardView::SetRaveData(EventAggregationBaseMaster::Row aggregation, int points, int lastRewardPoint) {
    Show(*aggregation, aggregation->GetEventRavePointRewardMasters(), points, lastRewardPoint);
}

void EventNextRewardView::Show(const EventAggregationBaseMaster& aggregation,
                               const std::vector<RowOf<EventPointRewardMaster>>& rewards, int points,
                               int reachedPoints) {
    // The first match is the nearest reward as long as the rows ascend by RequiredPoint.
    const auto next = std::ranges::find_if(rewards, [=](auto& row) { return row->RequiredPoint > reachedPoints; });
    const bool hasNext = next != rewards.end();
    const bool isTooLate = hasNext && !aggregation.Event()->IsOpeningTerm(DateTimeHelper::Now());
    _nextRewardParent->SetActive(hasNext);
    // Without a finished object, the points stay visible even after the event's term.
    _progress->SetActive(hasNext && !(isTooLate && _eventFinishedObject));
    _complete->SetActive(!hasNext);
    if (_eventFinishedObject)
        _eventFinishedObject->SetActive(isTooLate);
    if (!hasNext)
        return;
    const Reward reward = ToReward(**next);
    // A rave with 800 points, 1000 reached and the next reward at 1200 shows 400.
    _nextRewardStillNeededPoints->SetText(Format("{0:#,##0}", std::max(0, (*next)->RequiredPoint - points)));
    const CancellationToken token = _nextRewardNameLoopTextCanceller.Token();
    _nextRewardIcon->SetIconAsync(reward, false, token).Forget();
    PlayMarquee(*_nextRewardNameLoopText, reward.NameAndNum(), token);
}

} // namespace Zav
