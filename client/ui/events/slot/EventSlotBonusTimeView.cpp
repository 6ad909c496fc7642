/*
 * Counts down a running bonus time, then the period in which it can still be extended, and is
 * hidden otherwise. StartTimer picks the phase by the clock, and CountDownAsync calls it again
 * when that phase is over, so the view moves on by itself. Initialize has to come first, because
 * StartTimer reads the event it stores. An extension bought in the popup comes back as a new end
 * date and starts the cycle again.
 */
#include "client/ui/events/slot/EventSlotBonusTimeView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/ui/events/slot/SlotBonusExtendPopup.h"

COMPONENT(Zav::EventSlotBonusTimeView)

namespace Zav {

using Text = DefinedGameTextType;

void EventSlotBonusTimeView::Initialize(EventMaster::Row eventMaster) {
    _event = std::move(eventMaster);
    AddSE(_extendButton->OnClick()).Subscribe([this] {
        const auto show = [event = _event, view = Ptr<EventSlotBonusTimeView>(*this)](SlotBonusExtendPopup& popup) {
            popup.OnExtend().Subscribe([view](const SlotBonusTime& extended) {
                // The view may be gone by the time the popup reports an extension.
                if (view)
                    view->StartTimer(extended.EndDate);
            });
            return popup.ShowAsync(event);
        };
        WithPopupAsync<SlotBonusExtendPopup>(show).Forget();
    });
    StartTimer(SlotAutoSaveData::Load().BonusTimeEndDate());
}

void EventSlotBonusTimeView::StartTimer(DateTime endDate) {
    const DateTime now = DateTimeHelper::Now();
    const bool isInBonus = now < endDate;
    const bool isShown = _event->IsOpeningTerm(now) && now < SlotAutoSaveData::GetExtensionCloseDate(endDate);
    const CancellationToken token = _timerCanceller.Token();
    gameObject().SetActive(isShown);
    if (!isShown)
        return;
    // The flag serves as an index: entry 0 is for the extension period and entry 1 for the bonus
    // time. Both lists need two entries, or at() throws.
    _endTimer->SetColor(_timeColors.at(isInBonus));
    BindSprite(_frameSprites.at(isInBonus), *_frameImage);
    _label->SetText(ToText(isInBonus ? Text::SlotBonusTimeActive : Text::SlotBonusTimeExtendable));
    _extendButton->SetInteractable(!isInBonus); // an extension counts from now, so the time that is left would be lost
    CountDownAsync(endDate, isInBonus, token).Forget();
}

Task<> EventSlotBonusTimeView::CountDownAsync(DateTime endDate, bool isInBonus, CancellationToken token) {
    const DateTime end = isInBonus ? endDate : SlotAutoSaveData::GetExtensionCloseDate(endDate);
    co_await DateTimeHelper::SetTimerAsync(
        end, [timer = _endTimer](TimeSpan left) { timer->SetText(Format("{0:hh\\:mm\\:ss}", left)); }, token);
    // A cancelled countdown must not go on, since StartTimer would bring back its outdated end
    // date.
    if (token.IsCanceled())
        co_return;
    StartTimer(endDate); // shows the extension, or hides the view
    // The flag still tells the phase in which this countdown began, so the end of the extension
    // period is not reported. Listeners run after StartTimer and find the view in its next state.
    if (isInBonus)
        _onEndBonusTime.Publish();
}

} // namespace Zav
