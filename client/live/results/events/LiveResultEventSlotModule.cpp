/*
 * Connects a slot event's medals to the views that show them. InitializeAsync keeps the live's
 * data and the duration, which AnimateResultAsync needs for the count, so it must run first.
 */
#include "client/live/results/events/LiveResultEventSlotModule.h"

#include "client/data/live/LiveMode.h"
#include "client/live/results/events/LiveResultEventSlotPointView.h"
#include "client/ui/events/slot/SlotBonusExtendPopup.h"
#include "client/ui/events/slot/SlotCommonView.h"

COMPONENT(Zav::LiveResultEventSlotModule)

EVENT_RESULT(EventSlotData, LiveResultEventSlotModule)

namespace Zav {

Task<> LiveResultEventSlotModule::InitializeAsync(std::shared_ptr<EventSlotData> eventSlotData,
                                                  LiveResultEventContext context) {
    _master = context.Event;
    _resultData = context.Result;
    _animDuration = context.Duration;
    _slotCommonView->Initialize(_master, eventSlotData);
    _liveResultEventSlotPointView->Initialize(*_master, eventSlotData->ResultGetMedalBaseAmount, *_resultData);
    return Done();
}

Task<> LiveResultEventSlotModule::ShowAsync(CancellationToken skip) {
    co_await LiveResultEventModuleBase::ShowAsync(std::move(skip));
    // Not awaited, so the offer to extend the bonus time does not hold up the medal count that the
    // presenter starts once ShowAsync returns.
    ConfirmBonusTimeExtendAndExecuteAsync(_master).Forget();
}

Task<> LiveResultEventSlotModule::AnimateResultAsync(CancellationToken skip) {
    // The rules of the live's mode decide whether the cards add to the medals, as they do for the
    // event points.
    const LiveStartInfo& live = *_resultData->LiveStartInfo;
    return _liveResultEventSlotPointView->AnimateAsync(live.Mode().GetRules(live).HasEventBonus, _animDuration,
                                                       std::move(skip));
}

} // namespace Zav
