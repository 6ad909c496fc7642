/*
 * Sets up the slot event's panel on the event top, handing the event data to the common view and
 * choosing what to show from the phase the event is in.
 */
#include "client/scenes/events/slot/EventSlotModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/EventTermFilter.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/ui/events/slot/EventSlotBonusTimeView.h"
#include "client/ui/events/slot/SlotCommonView.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "shared/masters/Term.h"

COMPONENT(Zav::EventSlotModule)

EVENT_PANEL(EventSlotData, EventSlotModule)

namespace Zav {

bool EventSlotModule::IsOpen(const EventMaster& event, DateTime now) { return IsValidTerm(event, now); }

Task<> EventSlotModule::InitializeAsync(std::shared_ptr<EventSlotData> data, EventPanelContext context) {
    const auto event = context.Event;
    // Done before `data` is moved away below, and before the bonus time view starts, which is
    // given only the event.
    if (data->SlotBonusTime)
        SlotAutoSaveData::Load().SetBonusTime(*data->SlotBonusTime);
    _liveButton->DisableBadge();
    PointAggregateTermFilter(_liveButton->OnClick(), event).Subscribe([] {
        SceneManager::BackToAsync<LiveModeSelectPresenter>().Forget();
    });
    _slotCommonView->Initialize(event, std::move(data));
    _bonusTimeView->Initialize(event);

    // One reading of the clock serves all three checks, so they can't disagree at a border between
    // phases. The phase is not checked again until the next initialization.
    const DateTime now = DateTimeHelper::Now();
    _liveButton->gameObject().SetActive(event->IsOpeningTerm(now));
    _aggregateImage->SetActive(event->IsCountingTerm(now));
    _resultAnnouncementImage->SetActive(event->IsResultTerm(now));
    return Done();
}

} // namespace Zav
