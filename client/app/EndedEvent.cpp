#include "client/app/EndedEvent.h"

#include "client/app/popups/Popup.h"
#include "client/scenes/home/HomePresenter.h"
#include "framework/input/InputBlockController.h"

namespace Zav {

Task<> LeaveEndedEventAsync() {
    {
        const auto liftedBlocks = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::EventEnded);
    }
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
}

} // namespace Zav
