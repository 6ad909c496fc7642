/*
 * Runs a single-player live from its setup to its end. `InitializeAsync` prepares the main module
 * and lets the mode start the play, which yields the `_playId` that `FinishOpenAsync` hands to
 * `PlayAsync`. It must therefore have completed before `FinishOpenAsync` runs. A failed start goes
 * through two nested handlers: one closes the introduction, the other tells the player why the
 * server refused.
 */
#include "client/live/flow/SingleLivePresenter.h"

#include "client/api/ActionLog.h"
#include "client/api/RpcException.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/Popup.h"
#include "client/data/live/LiveMode.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/play/NormalPauseManager.h"
#include "client/ui/popups/TipsPopUp.h"
#include "engine/core/Finally.h"
#include "framework/input/InputBlockController.h"

COMPONENT(Zav::SingleLivePresenter)

namespace Zav {

/// Opens the screen directly with a sample song, which is also reported to the server.
class SingleLiveDebugStarter : public ZavDebugStarter<SingleLivePresenter> {
  protected:
    Task<> InitializeAsync(SingleLivePresenter& screen) override {
        return screen.InitializeAsync(LiveStartInfo::CreateMock());
    }
};

namespace {

Task<> ReturnToTitleAsync(DefinedGameTextType reason) {
    co_await Popup().ShowOkPopupAsync(reason, DefinedGameTextType::ReturnToTitle);
    LiveExit::ReturnToTitle();
}

/// Shows why the server refused the start, and leaves if the player cannot stay. The next screen is not awaited,
/// because its load waits for the end of this one.
Task<> AnswerRefusalAsync(RpcException error, Ptr<LiveMainPresenter> live) {
    // The popups below need input while the opening screen may still block it, so this must stay
    // in scope until they are closed.
    const auto unblocked = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    const auto& loop = AutoLoopLiveStatus::Instance();
    const bool isShort = error.Is(ApiStatusCode::ValueNotEnough) || error.Is(ApiStatusCode::LimitExceed);
    // A shortage gets this popup only from the second loop on. With `ValueNotEnough` in the first
    // loop, no branch matches and the function ends without a popup of its own.
    if (loop.IsEnabled && !loop.IsFirstLoop() && isShort)
        co_await ReturnToTitleAsync(DefinedGameTextType::AutoLoopNotEnoughVoltageError);
    else if (loop.IsEnabled && error.Is(ApiStatusCode::DailyLimitExceed))
        co_await ReturnToTitleAsync(DefinedGameTextType::AutoLoopDailyLimitExceededError);
    else if (error.Is(ApiStatusCode::TermsNotValid))
        co_await LiveExit::AnswerAsync(error);
    else if (error.Is(ApiStatusCode::VanticDifficultyNotUnlocked)) {
        co_await Popup().ShowApiErrorPopupAsync(error.StatusCode());
        live->ExitLive().Forget();
    }
}

} // namespace

Task<> SingleLivePresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    _isTutorialLesson = startInfo->IsTutorialLesson;
    // Retry is offered only when rehearsing a single song, not for a medley or a real play.
    const bool showRetry = startInfo->IsRehearsal && !startInfo->IsMedley();
    const auto start = [=, this](Held) -> Task<> {
        co_await _mainModule->InitializeAsync(startInfo, std::make_shared<NormalPauseManager>(startInfo, showRetry));
        // Comes after the setup, so that a live whose setup fails is not started on the server.
        _playId = co_await startInfo->Mode().StartAsync(startInfo);
    };
    const auto startOrCancel = [=, this](Held) -> Task<> { // after an error the previous screen stays open
        co_await OnError<std::exception>(Hold(start), LiveStart::CancelAsync);
    };
    // The inner handler runs first, so the introduction is already closed when the refusal is
    // answered. Exceptions of other types get the cancellation but no answer here.
    co_await OnError<RpcException>(
        Hold(startOrCancel), [this](const RpcException& refusal) { return AnswerRefusalAsync(refusal, _mainModule); });
}

Task<> SingleLivePresenter::FinishOpenAsync() {
    // The song starts only when the tutorial step is complete.
    co_await _mainModule->ExitOnFailureAsync(BeginTutorialAsync());
    co_await _mainModule->PlayAsync(_playId);
}

Task<> SingleLivePresenter::BeginTutorialAsync() {
    using enum TutorialActionType;
    // A lesson takes precedence, so it sends its own action even while the tutorial is in
    // progress.
    if (_isTutorialLesson)
        TutorialActionId::SendTutorialActionAsync(StartTutorialLessonV2).Forget();
    else if (TutorialManager::IsTutorialInProgress()) {
        if (TutorialManager::IsTutorialV1()) {
            // The first tutorial version holds the song back until the tips and the report are
            // done. The other reports are not awaited, so a slow request does not delay the song.
            co_await TipsPopUp::ShowAsync(DefinedGameTextType::Help, "ondemand/tips/SingleLive_{0:00}.jpg", true);
            co_await TutorialActionId::SendTutorialActionAsync(StartTutorialLive);
        } else
            TutorialActionId::SendTutorialActionAsync(StartTutorialLiveV2).Forget();
        _mainModule->ShowOptionTips();
    }
}

} // namespace Zav

COMPONENT(Zav::SingleLiveDebugStarter)
