#include "client/live/results/events/LiveResultEventRaidModule.h"

#include "client/live/results/events/RaidResultViews.h"

COMPONENT(Zav::LiveResultEventRaidModule)

EVENT_RESULT(EventRaidData, LiveResultEventRaidModule)

namespace Zav {

DEFINE_FIELDS(LiveResultEventRaidModule, _normalView, _specialView, _localPointView)

Task<> LiveResultEventRaidModule::InitializeAsync(std::shared_ptr<EventRaidData> data, LiveResultEventContext context) {
    _currentView = data->LocalPointInfo ? _localPointView : context.Event->StockId >= 1 ? _specialView : _normalView;
    _currentView->gameObject().SetActive(true);
    return _currentView->InitializeAsync(context.Event, std::move(data), context.Result);
}

Task<> LiveResultEventRaidModule::AnimateResultAsync(CancellationToken skip) {
    return _currentView->AnimateAsync(std::move(skip));
}

} // namespace Zav
