/*
 * Shows a raid's result in one of three views. InitializeAsync picks and activates the view that
 * AnimateResultAsync later animates or, without a duration, sets to its outcome at once, so the
 * order of the two calls matters.
 */
#include "client/live/results/events/LiveResultEventRaidModule.h"

#include "client/live/results/events/RaidResultViews.h"

COMPONENT(Zav::LiveResultEventRaidModule)

EVENT_RESULT(EventRaidData, LiveResultEventRaidModule)

namespace Zav {

DEFINE_FIELDS(LiveResultEventRaidModule, _normalView, _specialView, _localPointView)

Task<> LiveResultEventRaidModule::InitializeAsync(std::shared_ptr<EventRaidData> data, LiveResultEventContext context) {
    _isAnimated = context.Duration > 0;
    // Local point data takes precedence: with it, an event of StockId 2 uses _localPointView, and
    // without it _specialView; StockId 0 leads to _normalView. The data is moved away below, so
    // the choice comes first.
    _currentView = data->LocalPointInfo ? _localPointView : context.Event->StockId >= 1 ? _specialView : _normalView;
    _currentView->gameObject().SetActive(true);
    return _currentView->InitializeAsync(context.Event, std::move(data), context.Result);
}

Task<> LiveResultEventRaidModule::AnimateResultAsync(CancellationToken skip) {
    if (_isAnimated)
        return _currentView->AnimateAsync(std::move(skip));
    _currentView->ShowOutcome(); // a player who returns to this screen has seen the rest
    return Done();
}

} // namespace Zav
