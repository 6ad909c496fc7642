/*
 * Pauses a live and runs the popup from which the player resumes, retries, skips, retires or
 * changes options. TryPause stops both the game time and the music; EndPause restores only the
 * time and the flags, and Resume then rewinds the music. The popup's buttons are coroutines that
 * can overlap, so flags guard them: one for an open popup, one for an open question, and IsExit
 * once the player is leaving. Whatever ends the live asks first, and a refusal leaves the pause
 * and the popup as they were.
 */
#include "client/live/play/NormalPauseManager.h"

#include "client/api/ApiClient.h"
#include "client/app/OrGoWithout.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/PlayerStamina.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/options/InGameOptionPopup.h"
#include "client/live/play/SoundManager.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "client/ui/popups/OptionButtonElement.h"
#include "engine/core/Time.h"
#include "shared/services/IAutoLoopLiveService.h"

namespace Zav {
namespace {

/// Hides the popup while awaiting the task. The popup reappears in any case, because without it the live could neither
/// continue nor be left.
Task<> HideDuringAsync(Ptr<SimplePopup> popup, Task<> other) {
    popup->SetActive(false);
    // Runs however the coroutine ends, even by an exception. The popup may have been destroyed
    // during the wait, hence the check.
    const Disposing show = Disposable([popup] {
        if (popup)
            popup->SetActive(true);
    });
    co_await other;
}

Task<> ShowOptionsAsync(SoundOutputDeviceType device) {
    const auto options = co_await PopupCreator::CreateAsync<InGameOptionPopup>();
    options->SetSoundOutputDevice(device);
    co_await options->ShowAsync();
}

Task<> EndLoopAsync(Ptr<GameObject> button) {
    if (!co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::StopAutoLoopConfirm))
        co_return;
    auto& loop = AutoLoopLiveStatus::Instance();
    // Makes the current live the last one: in the third of ten, the loop count is set to 3.
    loop.SetLoopCount(loop.CurrentLoopCount);
    loop.SetManualFinishRequested(true);
    // The pause popup stays open after this, so the button must go, or the player could confirm
    // the same thing twice.
    button->SetActive(false);
}

} // namespace

// Returns false and changes nothing when a pause is impossible: before the music starts, during a
// rewind, or after the song unless in training. The check for paused music also matters because
// TogglePause would otherwise start it again.
bool NormalPauseManager::TryPause(bool isTrainingPause) {
    // The music alone is paused while the server is asked whether the live may be restarted.
    if (_isPaused || IsExit || SoundManager->Time() <= 0 || SoundManager->IsPaused() || SoundManager->IsRewinding() ||
        (SoundManager->IsFinished() && !_startInfo->IsTraining))
        return false;
    Time::SetScale(0);
    SoundManager->TogglePause();
    _isPaused = true;
    _isTrainingPause = isTrainingPause;
    return true;
}

// While the rewind runs, TryPause refuses and PauseWithPopupAsync waits, so a new pause cannot
// interrupt it.
void NormalPauseManager::Resume() {
    EndPause();
    SoundManager->RewindAsync().Forget();
}

// Clearing _isAsking here lets the popup be opened again at the next pause.
void NormalPauseManager::EndPause() {
    _isPaused = _isTrainingPause = _isAsking = false;
    Time::SetScale(1);
}

Task<> NormalPauseManager::PauseWithPopupAsync() {
    // Sets the flag and tests its former value in one step, so repeated calls do nothing while an
    // earlier one is waiting or its popup is open.
    if (std::exchange(_isAsking, true))
        co_return;
    while (SoundManager && SoundManager->IsRewinding())
        co_await NextFrame();
    // The live may have been torn down during the wait. A training pause has already stopped
    // everything, so the popup opens on top of it without pausing again.
    if (!SoundManager || (!_isTrainingPause && !TryPause(false))) {
        _isAsking = false;
        co_return;
    }

    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    const auto& loop = AutoLoopLiveStatus::Instance();
    std::string message = ToText(DefinedGameTextType::UnpauseLiveConfirm);
    if (loop.IsEnabled)
        message = Format(DefinedGameTextType::CurrentLiveLoopCount, loop.CurrentLoopCount, loop.SettingLoopCount) +
                  "\n\n" + message;
    co_await popup->AddTextAsync(message);
    co_await AddButtonsAsync(popup);
    // Not awaited, so _isAsking stays set after this returns, until one of the buttons clears it.
    popup->ShowAsync().Forget();
}

Task<> NormalPauseManager::AddButtonsAsync(Ptr<SimplePopup> popup) {
    using enum DefinedGameTextType;
    // The button callbacks hold this pointer, which keeps the manager alive for as long as they
    // can be clicked.
    const auto self = std::static_pointer_cast<NormalPauseManager>(shared_from_this());
    auto add = [popup](DefinedGameTextType text, bool isPrimary, std::function<void()> onClick) {
        return Hold([=](Held) -> Task<Ptr<ButtonElement>> {
            const auto element = co_await popup->AddBottomButtonAsync(isPrimary);
            element->SetText(ToText(text));
            AddSE(element->Button().OnClick()).Subscribe(onClick);
            if (!isPrimary) // all others end the song or change it, and the back key resumes
                popup->MarkAsCommitting(*element);
            co_return element;
        });
    };
    const auto& loop = AutoLoopLiveStatus::Instance();
    const LiveRules rules = _startInfo->Mode().GetRules(*_startInfo);

    co_await add(_startInfo->IsTraining ? End : Retire, false, [=] { self->RetireAsync(popup).Forget(); });
    if (!_startInfo->IsLesson() && !loop.IsEnabled && _showRetry)
        co_await add(Retry, false, [=] {
            self->ConfirmAndEndAsync(popup, ToText(LiveRetryConfirm), &NormalPauseManager::_onReset).Forget();
        });
    if (rules.AllowsSkip)
        co_await add(Skip, false, [=] {
            self->ConfirmAndEndAsync(popup, ToText(LiveSkipConfirm), &NormalPauseManager::_onSkip).Forget();
        });
    if (rules.AllowsOptions) {
        const auto element = co_await popup->AddComponentAsync<OptionButtonElement>();
        element->Initialize();
        AddSE(element->OnClick()).Subscribe([=] {
            HideDuringAsync(popup, ShowOptionsAsync(self->SoundOutputDeviceType)).Forget();
        });
    }
    if (loop.IsEnabled && !loop.IsMaxLoopCountReached()) {
        // The callback has to be passed before the button exists. It therefore captures a shared
        // slot, which is filled below and read only on a click.
        const auto button = std::make_shared<Ptr<GameObject>>();
        const auto element =
            co_await add(StopAutoLoop, false, [=] { HideDuringAsync(popup, EndLoopAsync(*button)).Forget(); });
        *button = element->gameObject();
    }
    co_await add(Restart, true, [=] {
        // Cleared by hand because in a training pause Resume is not called: only the popup closes,
        // and the live remains paused.
        self->_isAsking = false;
        if (!self->_isTrainingPause)
            self->Resume();
        popup->HideAsync().Forget();
    });
}

// Lets one question be open at a time. A second request counts as refused, without asking, and so
// does any request once the player is leaving.
Task<bool> NormalPauseManager::AskAsync(std::function<Task<bool>()> question) {
    if (IsExit || std::exchange(_isConfirming, true))
        co_return false;
    const Disposing end = Disposable([this] { _isConfirming = false; });
    const bool isAccepted = co_await question();
    // The live may have gone while the player was deciding, and then even a yes must not be acted
    // on.
    co_return isAccepted&& SoundManager;
}

// Retry and skip differ only in their question and in the event passed as `end`.
Task<> NormalPauseManager::ConfirmAndEndAsync(Ptr<SimplePopup> popup, std::string question,
                                              Subject<> NormalPauseManager::* end) {
    if (!co_await AskAsync([question] { return Popup().ShowOkCancelPopupAsync(question); }))
        co_return;
    // The pause ends before the event is published, so its subscribers already find the time
    // running and the flags cleared.
    EndPause();
    (this->*end).Publish();
    popup->HideAsync().Forget();
}

// Lessons, training and modes without a retire question are accepted at once. Otherwise an active
// loop has its own question, because retiring ends the whole series.
Task<bool> NormalPauseManager::ConfirmRetireAsync() {
    if (_startInfo->IsLesson() || _startInfo->IsTraining || !_startInfo->Mode().GetRules(*_startInfo).RetireQuestion)
        return Done(true);
    if (AutoLoopLiveStatus::Instance().IsEnabled)
        return Popup().ShowOkCancelPopupAsync(DefinedGameTextType::StopAutoLoopToHomeConfirm);
    return Popup::ConfirmLiveRetireAsync(_startInfo.get());
}

Task<> NormalPauseManager::RetireAsync(Ptr<SimplePopup> popup) {
    if (!co_await AskAsync([this] { return ConfirmRetireAsync(); }))
        co_return;
    popup->HideAsync().Forget();
    EndPause();
    // Set before the music stops and before the first wait that follows, so that no new pause or
    // question can begin while the live is being left.
    IsExit = true;
    SoundManager->StopForSkip(); // this ends the live
    (co_await ClubBackgroundModule::GetInstanceAsync())->ResetScreenFramePosition();
    const auto& loop = AutoLoopLiveStatus::Instance();
    // Once a live of the series has been finished, the listener of this event takes over, and the
    // normal way back below is skipped.
    if (loop.HasFinishedLive()) {
        _onAutoLoopRetire.Publish();
        co_return;
    }
    if (loop.IsEnabled) { // the first live of a series costs no voltage then
        co_await OrGoWithoutAsync(ApiClient::Create<IAutoLoopLiveService>().BreakAsync(), "the live's voltage");
        co_await RefreshStaminaAsync();
    }
    // Reached by single lives and by a series that is broken off before any live was finished.
    co_await LiveExit::GoBackAsync(_startInfo);
}

} // namespace Zav
