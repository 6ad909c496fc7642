#include "client/live/flow/LiveExit.h"

#include "client/api/ApiView.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/Popup.h"
#include "client/data/live/LiveMode.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/results/LiveResultData.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/scenes/title/TitlePresenter.h"
#include "shared/masters/EventMaster.h"

namespace Zav {
namespace {

/// Returns false if the screen before the live is not on the back stack, or its event is over.
Task<bool> FindScreenBeforeAsync(std::shared_ptr<const LiveStartInfo> startInfo) {
    if (co_await startInfo->GoToOthersDjBoothOndemand())
        co_return true;
    const ComponentClass* screen = startInfo->WayBack.BackSceneType;
    const auto& event = startInfo->WayBack.BackSceneAvailableTerm;
    co_return screen && (!event || event->IsOpeningTerm(DateTimeHelper::Now())) &&
        co_await SceneManager::BackToAsync([screen](const ComponentClass& type) { return &type == screen; });
}

Task<> LoadScreenBeforeAsync(std::shared_ptr<const LiveStartInfo> startInfo) {
    if (TutorialManager::IsTutorialInProgress())
        co_await SceneManager::BackToAsync<SingleMusicSelectPresenter>();
    else if (!co_await FindScreenBeforeAsync(std::move(startInfo)))
        co_await SceneManager::BackToAsync<HomePresenter>();
}

/// If the previous screen fails to load, the finished live must still be left: loads home, or else the title.
Task<> FallBackAsync(Ptr<Zarodor::Scene::IModule> live) {
    co_await While(SceneManager::IsLoading); // the error handler may have started to load another screen
    if (!live)
        co_return;
    try {
        co_await SceneManager::BackToAsync<HomePresenter>();
    } catch (...) {
        if (live)
            SceneManager::LoadSceneAsync<TitlePresenter>().Forget();
        throw;
    }
}

/// The results at the end of a series store the experience of all its lives. Without them, that of the finished ones
/// must still reach the player's record.
void StoreExperienceOfSeries() {
    const auto& loop = AutoLoopLiveStatus::Instance();
    if (loop.HasFinishedLive() && !(loop.AutoLoopLiveResult && loop.AutoLoopLiveResult->IsLoopEnd))
        Scheduler::Call([&] { loop.LiveResultData->StoreExperience(); });
}

} // namespace

Task<> LiveExit::GoBackAsync(std::shared_ptr<const LiveStartInfo> startInfo) {
    StoreExperienceOfSeries();
    const auto live = SceneManager::CurrentScene();
    try {
        co_await LoadScreenBeforeAsync(std::move(startInfo));
    } catch (...) {
        FallBackAsync(live).Forget();
        throw;
    }
}

Task<> LiveExit::ReturnAsync(std::shared_ptr<const LiveStartInfo> startInfo) {
    const auto& reopen = startInfo->WayBack.ReopenAsync;
    if (!co_await FindScreenBeforeAsync(startInfo))
        co_await (reopen ? reopen() : SceneManager::BackToAsync<HomePresenter>());
}

Task<> LiveExit::AnswerAsync(RpcException error) {
    const auto unblocked = Zarodor::Input::InputBlockController::ForceReleaseTemporary(); // a screen may be loading
    if (error.Is(ApiStatusCode::TermsNotValid)) {
        StoreExperienceOfSeries();
        co_await LeaveEndedEventAsync();
    } else if (error.Is(ApiStatusCode::LiveAlreadyEnded) && AutoLoopLiveStatus::Instance().IsEnabled) {
        co_await Popup().ShowApiErrorPopupAsync(error.StatusCode(), DefinedGameTextType::ReturnToTitle);
        ReturnToTitle();
    }
}

void LiveExit::ReturnToTitle() { ApiView::Current().ReturnToTitle(); }

} // namespace Zav
