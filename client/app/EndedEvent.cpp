#include "client/app/EndedEvent.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/Popup.h"
#include "client/scenes/home/HomePresenter.h"
#include "framework/input/InputBlockController.h"

namespace Zav {

Task<> ShowEventEndedAsync(EventMaster::Row event) {
    std::string message = ToText(DefinedGameTextType::EventEnded);
    if (event && event->IsCountingTerm(DateTimeHelper::Now()))
        message += "\n" + ToText(DefinedGameTextType::PleaseWaitForResult);
    const auto liftedBlocks = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    co_await Popup().ShowOkPopupAsync(std::move(message));
}

Task<> LeaveEndedEventAsync(EventMaster::Row event) {
    co_await ShowEventEndedAsync(std::move(event));
    if (!dynamic_cast<HomePresenter*>(SceneManager::CurrentScene().Get()))
        SceneManager::LoadSceneAsync<HomePresenter>().Forget();
}

} // namespace Zav
