/*
 * Tells the player that an event or a rave's shift is over, then changes the scene. The notice is
 * awaited first, so the screen stays until the popup is done. Leaving a shift falls back to
 * leaving the event when no shift is found for the current time.
 */
#include "client/app/EndedEvent.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/Popup.h"
#include "client/data/saves/EventRaveSaveData.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "framework/input/InputBlockController.h"
#include "shared/events/RaveRules.h"

namespace Zav {

Task<> ShowEventEndedAsync(EventMaster::Row event) {
    std::string message = ToText(DefinedGameTextType::EventEnded);
    if (event && event->IsCountingTerm(DateTimeHelper::Now()))
        message += "\n" + ToText(DefinedGameTextType::PleaseWaitForResult);
    // Kept in a local variable so that input blocks stay lifted until the popup is done.
    const auto liftedBlocks = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    co_await Popup().ShowOkPopupAsync(std::move(message));
}

Task<> LeaveEndedEventAsync(EventMaster::Row event) {
    co_await ShowEventEndedAsync(std::move(event));
    // A player who is already at home stays there without a reload.
    if (!dynamic_cast<HomePresenter*>(SceneManager::CurrentScene().Get()))
        SceneManager::LoadSceneAsync<HomePresenter>().Forget();
}

Task<> LeaveEndedShiftAsync(EventMaster::Row event) {
    const auto shift = FindRaveShift(DateTimeHelper::Now());
    if (!shift)
        co_return co_await LeaveEndedEventAsync(event);
    EventRaveSaveData::Load().SaveLastCheckedShift(shift); // so that the event top does not repeat the notice
    const auto liftedBlocks = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::TrendEnded);
    // Not awaited, so the caller continues while the scene changes.
    EventTopPresenter::BackToAsync(event).Forget();
}

} // namespace Zav
