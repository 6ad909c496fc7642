/*
 * Runs a prepared live from the first note to the results, and handles restarting and leaving on
 * the way. The main flow awaits the note loop, then checks whether the player has left and whether
 * the songs are still available, plays the finish animation and opens the results or the mode's
 * next step. Leaving is signalled by flags: the frame update sees them and stops the sound, which
 * ends the note loop, and the main flow then throws OperationCanceled. A wrapper around the flow
 * turns failures into an exit, and the flags tell it when an exit is already under way.
 */
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/ScreenUtility.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/PassiveSkillData.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/PlayerStamina.h"
#include "client/data/reports/EventTracker.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/flow/LiveMovieManager.h"
#include "client/live/notes/NoteManager.h"
#include "client/live/play/InputManager.h"
#include "client/live/play/LiveConfig.h"
#include "client/live/play/PauseManagerBase.h"
#include "client/live/play/SoundManager.h"
#include "client/live/results/LiveAutoLoopIntervalPresenter.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "client/live/score/SkillManager.h"
#include "client/live/stage/LiveStageDirector.h"
#include "client/live/stage/effects/TapEffectManager.h"
#include "client/live/stage/intro/LiveMusicInfoAnimation.h"
#include "client/live/stage/views/HPView.h"
#include "client/live/stage/views/ScoreView.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/core/Finally.h"
#include "shared/masters/Term.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IUserService.h"

namespace Zav {

Task<> LiveMainPresenter::PlayMusicInfoAnimationAsync() {
    // Reads the passive skill text from the live model, so InitializeAsync must have run before.
    return _musicInfoAnimation->PlayAsync(_startInfo, LiveModel->Passive->Text);
}

Task<> LiveMainPresenter::PlayAsync(int64_t liveLogId) { return ExitOnFailureAsync(PlayToTheEndAsync(liveLogId)); }

Task<> LiveMainPresenter::PlayToTheEndAsync(int64_t liveLogId) {
    // Stored before the song because CreateLiveFinishRequest sends it at the end.
    LiveModel->LogId = liveLogId;
    co_await _stage->BeginAsync();
    co_await _noteManager->MainLoopAsync();
    if (_hpView)
        _hpView->SetEffectsOff();
    ScreenUtility::SetOutGameResolution();
    const LiveMode& mode = _startInfo->Mode();
    // This covers an exit from the pause; ExitLive sets a different flag and does not retire the
    // live here.
    if (_pauseManager->IsExit)
        co_await mode.RetireAsync(_startInfo);
    // ExitOnFailureAsync catches this, finds HasLeft true and starts no second exit.
    if (HasLeft())
        throw OperationCanceled();
    if (!IsInTerm()) {
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::BeRestrictedMusicInvalidTermInPlaying);
        co_await RepayVoltageAsync();
        co_return co_await LiveExit::GoBackAsync(_startInfo);
    }

    _stage->End();
    const LiveFinishType type = mode.GetFinishType(*_startInfo, LiveModel->ToScoreData());
    const bool hasResult = mode.HasResult(type);
    const auto result = co_await FinishAsync(type, hasResult);
    // Asked again because the player may have left during the animation or the request to the
    // server.
    if (HasLeft())
        throw OperationCanceled();
    if (!hasResult) {
        // An empty value means that the mode has nothing to follow, so the player goes back.
        // Otherwise the mode's next step is awaited, and the exception tells the caller that this
        // live no longer leads to results.
        auto next = mode.ContinueAsync(*_startInfo);
        if (!next)
            co_return co_await LiveExit::GoBackAsync(_startInfo);
        co_await std::move(*next);
        throw OperationCanceled();
    }
    SoundPlayer::BGM().Play(std::string(SoundPlayer::BGMPrefix) + SoundPlayer::DefaultBGMFileName, 0, 0, 0);
    co_await ShowResultAsync(result);
}

bool LiveMainPresenter::IsInTerm() const {
    // A medley needs all its songs to be available; one expired song is enough to end it without a
    // result.
    return std::ranges::all_of(_startInfo->Charts, [](const auto& chart) {
        return IsValidTerm(*chart->Master->Music(), DateTimeHelper::Now());
    });
}

Task<std::shared_ptr<LiveResultData>> LiveMainPresenter::FinishAsync(LiveFinishAnimation::Type type, bool hasResult) {
    // The animation's task is created before the request and awaited after it, so the result is
    // handed over once both are done. Without a result the pointer stays null.
    Task<> animation = _finishAnimation->PlayAsync(_startInfo, LiveModel, type);
    std::shared_ptr<LiveResultData> result;
    if (hasResult)
        result = co_await LiveResultData::CreateAsync(_startInfo, LiveModel, _scoreView->MultiData,
                                                      CreateLiveFinishRequest());
    co_await std::move(animation);
    co_return result;
}

Task<> LiveMainPresenter::ExitOnFailureAsync(Task<> flow) {
    try {
        co_await flow;
    } catch (const OperationCanceled&) {
        // A handler cannot contain co_await, so the exit is started without waiting and the error
        // goes on to the caller.
        if (!HasLeft()) // otherwise the exit has already started
            ExitUnlessRedirectedAsync().Forget();
        throw;
    } catch (...) {
        // HasLeft is not asked here: if retiring fails after an exit from the pause, HasLeft is
        // already true although no other screen has been opened, and the player would be stuck in
        // the live.
        ExitUnlessRedirectedAsync().Forget();
        throw;
    }
}

/// Leaves the live after a failure, unless the error handler has already started to load another screen.
Task<> LiveMainPresenter::ExitUnlessRedirectedAsync() {
    if (!IsAlive())
        co_return;
    const CancellationToken token = DestroyToken();
    // The token ends this wait if the loading screen change destroys the live.
    co_await While(SceneManager::IsLoading, token);
    // The results did not take over after all, so OnDestroy has to resume the notifications.
    _isResultShown = false;
    if (!IsForceExit())
        co_await ExitLive();
}

Task<> LiveMainPresenter::ShowResultAsync(std::shared_ptr<LiveResultData> result) {
    // Set before loading, because OnDestroy reads it when the live is closed.
    _isResultShown = true;
    auto& loop = AutoLoopLiveStatus::Instance();
    if (!loop.IsEnabled || loop.IsMaxLoopCountReached())
        co_return co_await LiveResultPresenterBase::LoadAsync<LiveResultScoreGaugePresenter>(result);
    EventTracker::SendStartLiveEvent(*_startInfo);
    loop.LiveStartInfo = _startInfo;
    // RetireAutoLoopAsync shows this stored result if the player stops the loop during a later
    // live.
    loop.LiveResultData = result;
    co_await LiveResultPresenterBase::LoadAsync<LiveAutoLoopIntervalPresenter>(result);
    throw OperationCanceled();
}

/// In multiplayer rooms the voltage is spent before the song.
Task<> LiveMainPresenter::RepayVoltageAsync() {
    if (!_startInfo->IsMulti)
        co_return;
    // With a use count of 2 and an entry voltage of 1, for example, 3 are repaid.
    const int amount = _startInfo->VoltageUseCount + _startInfo->Mode().GetRules(*_startInfo).EntryVoltage;
    Player::UpdateStamina(co_await ApiClient::Create<IUserService>().RepayMultiVoltageAsync(amount));
}

// ---- restarting

bool LiveMainPresenter::RequireVanticPlayableCheck(bool isResetImmediate) const {
    constexpr int SecondsBetweenChecks = 300;
    // A restart with rewinding asks every time. An immediate one asks again only after more than
    // 300 seconds: at 300 it does not, at 301 it does.
    return !isResetImmediate ||
           DateTimeHelper::Now() - _lastVanticPlayableCheckedTime > TimeSpan::FromSeconds(SecondsBetweenChecks);
}

/// Returns whether the chart may still be played. If not, the player either leaves or continues the current run.
Task<bool> LiveMainPresenter::AskToResetAsync(bool isImmediate) {
    if (!_startInfo->IsVanticSingle() || !RequireVanticPlayableCheck(isImmediate))
        co_return true;
    const int chartId = _startInfo->Charts.front()->Master->Id;
    // Handed to OnError for a failed request. It resumes the song and pauses it again, which
    // brings the pause popup back; a song that was not paused is left alone.
    const auto returnToPause = [this] { // where the player chose to restart
        if (!_soundManager || !_soundManager->IsPaused())
            return;
        ContinueAsync().Forget();
        Pause();
    };
    if (co_await OnError<Error>(ApiClient::Create<ILiveService>().CheckUnlockedVanticDifficultyAsync(chartId),
                                returnToPause)) {
        _lastVanticPlayableCheckedTime = DateTimeHelper::Now();
        co_return true;
    }
    // An immediate restart in training offers no choice and leads to the exit; otherwise Cancel
    // continues the current run.
    if (isImmediate && _startInfo->IsTraining)
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::VanticDifficultyExpiredInLive);
    else if (!co_await Popup().ShowOkCancelPopupAsync(DefinedGameTextType::VanticDifficultyExpiredWhenRetry)) {
        co_await ContinueAsync();
        co_return false;
    }
    // Not awaited, so ResetAsync gets its false at once and leaves the notes and the score
    // untouched.
    ExitLive().Forget();
    co_return false;
}

/// Resumes the song when it is not restarted after all.
Task<> LiveMainPresenter::ContinueAsync() {
    Time::SetScale(1);
    return _soundManager->RewindAsync();
}

Task<> LiveMainPresenter::ResetAsync(float time, bool isImmediate) {
    // Nothing has been reset up to here, so a refusal leaves the current run intact.
    if (!co_await AskToResetAsync(isImmediate))
        co_return;
    if (_isMovieMode)
        _movieManager->Stop();
    _inputManager->Reset();
    _stage->Reset();
    _tapEffectManager->Reset();
    // The model goes back before ShowModel, which copies its values to the views.
    LiveModel->Reset();
    ShowModel();
    _skillManager->EndActive(); // the song runs back now, which would fill their gauge again
    co_await _noteManager->ResetAsync(time, isImmediate);
    _skillManager->Reset();
    LiveModel->SetPartialFullComboDefault(_noteManager->GetAllNotes());
    HideFullCombo();
    // The button was disabled when the chart's time ended.
    if (_pauseButton)
        _pauseButton->SetInteractable(true);
    if (_isMovieMode)
        _movieManager->Play();
}

// ---- leaving

bool LiveMainPresenter::HasLeft() const { return IsForceExit() || (_pauseManager && _pauseManager->IsExit); }

Task<> LiveMainPresenter::ExitLive() {
    // Set before the first await, so that Update stops the song in the next frame and the main
    // flow does not start another exit.
    _isForceExit = true;
    // The local copy keeps the start info available even if this component is destroyed during the
    // await.
    const auto startInfo = _startInfo;
    (co_await ClubBackgroundModule::GetInstanceAsync())->ResetScreenFramePosition();
    Time::SetScale(1);
    co_await LiveExit::GoBackAsync(startInfo);
}

Task<> LiveMainPresenter::RetireAutoLoopAsync() {
    _stage->End(); // the results show the club
    auto& loop = AutoLoopLiveStatus::Instance();
    loop.SetManualFinishRequested(true);
    co_await LiveExit::CallAsync(ApiClient::Create<IAutoLoopLiveService>().BreakAsync());
    co_await RefreshStaminaAsync(); // this live has cost no voltage
    Scheduler::Call([&] { loop.LiveResultData->StoreExperience(); });
    // When the fourth live is broken off, for example, 4 becomes 3. The result shown is the stored
    // one from an earlier live, since this one has none.
    --loop.CurrentLoopCount; // the results count the finished lives
    _isResultShown = true;
    co_await LiveResultPresenterBase::LoadAsync<LiveResultScoreGaugePresenter>(loop.LiveResultData);
}

// ---- each frame

void LiveMainPresenter::Update() {
    if (!_pauseManager)
        return;
    if (HasLeft()) {
        _soundManager->StopForSkip(); // this ends the main loop
        return;
    }
    // With a delay of 0.5, the run counts as over at a remaining time of -0.6 but not yet at -0.4.
    const bool isOver = _noteManager->ChartRemainingTime() + LiveConfig::Instance().PartialFullComboDelayTime() < 0;
    // The call stands last because it changes the flag and the animations. The sound follows only
    // if an animation was shown.
    if (isOver && !_startInfo->IsTraining && !_isPartialFullComboShown &&
        PlayPartialFullComboAnimations(LiveModel->PartialFullCombo))
        SoundPlayer::SE().Play(OutgameSE::FullCombo);
}

void LiveMainPresenter::ShowOptionTips(std::string text) {
    if (!_optionTips)
        return;
    if (!text.empty())
        _optionTips->SetText(std::move(text));
    // Captures the label and not this component, and the delay is bound to the label's own
    // lifetime.
    Hold([tips = _optionTips](Held) -> Task<> {
        constexpr float Seconds = 5;
        tips->gameObject().SetActive(true);
        co_await Delay(Seconds, tips->DestroyToken());
        tips->gameObject().SetActive(false);
    }).Forget();
}

} // namespace Zav
