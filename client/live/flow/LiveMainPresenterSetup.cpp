/*
 * Prepares a live: it clears room, builds the model, fills the views, connects the events and
 * loads notes, effects and stage. The order matters, because the views read the model, the event
 * handlers use the pause manager, and the full-combo groups can be set only from loaded notes.
 * Pause, skip, medley and sound output are wired before the first await, so focus changes during
 * loading are already handled. For a multiplayer room, InitializeMulti comes before all this.
 * Device-wide settings changed here, such as frame rate, resolution and screen sleep, are put back
 * in OnDestroy.
 */
#include "client/api/DateTimeHelper.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/FrameRateUtility.h"
#include "client/app/ScreenTapEffectController.h"
#include "client/app/ScreenUtility.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/AssistOption.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/flow/LiveMovieManager.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/notes/Designs.h"
#include "client/live/notes/NoteManager.h"
#include "client/live/play/NormalPauseManager.h"
#include "client/live/play/SoundManager.h"
#include "client/live/score/SkillManager.h"
#include "client/live/stage/LiveStageDirector.h"
#include "client/live/stage/effects/TapEffectManager.h"
#include "client/live/stage/fever/FeverView.h"
#include "client/live/stage/intro/MedleySongNameAnimation.h"
#include "client/live/stage/views/HPView.h"
#include "client/live/stage/views/ScoreView.h"
#include "client/live/stage/views/SugorokuVSLiveView.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "client/ui/notifications/RemoteNotificationManager.h"
#include "client/ui/notifications/VadozaderNotificationModule.h"
#include "engine/core/Time.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/ScreenSleep.h"
#include "engine/draw/Camera.h"
#include "engine/sound/SoundDevice.h"
#include "engine/ui/Canvas.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "shared/player/Deck.h"

namespace Zav {
namespace {

bool WantsMovie(const LiveStartInfo& info) {
    // Only the first chart is asked, and only for a single song outside training and multiplayer.
    // The result is no more than a proposal: the mode receives it and decides.
    const bool isChosen = !info.IsTraining && !info.IsMulti && !info.IsMedley() && info.Charts.at(0)->IsMovieMode();
    return info.Mode().WantsMovie(info, isChosen);
}

// The arguments are taken by value because the coroutine may still need them after the caller's
// expressions are gone. The download has to finish before the notes read the charts.
Task<> LoadNotesAsync(Ptr<NoteManager> notes, std::shared_ptr<LiveStartInfo> info, ChartSectionType section) {
    co_await LiveChart::DownloadAsync(info->ChartIds());
    co_await notes->InitializeAsync(info->Charts, section, info);
}

/// Stops notifications, frees the memory of previous screens and keeps the device awake.
void MakeRoom() {
    MissionCompletedModule::ClearNotify();
    VadozaderNotificationModule::ClearNotify();
    RemoteNotificationManager::StopDisplayNotification();
    // The caches are emptied before the live loads its own images; done later, this would throw
    // out the song images that WireMedley requests.
    Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->ClearCacheAll();
    TextureCache::Instance().ClearAll();
    // This and the disabled tap effect last until OnDestroy reverts them.
    ScreenSleep::SetAllowed(false);
    ScreenTapEffectController::Disabled = true;
}

} // namespace

std::pair<Ptr<ScoreView>, const Stream<FeverStatus>&>
LiveMainPresenter::InitializeMulti(Ptr<MultiConnectionHolderModule> holder, Canvas& canvas) {
    // Also read by CreateLiveFinishRequest, which reports whether the room is still connected.
    _holder = holder;
    // Outside battles the fever view is switched on and the fever is linked to the room.
    if (!holder->IsBattle()) {
        GetComponentInChildren<FeverView>(true)->gameObject().SetActive(true);
        _feverManager->SetHolder(holder);
    }
    canvas.SetCamera(GetComponentInChildren<Camera>());
    canvas.SetEnabled(true);
    _finishAnimation->RegisterHideObject(canvas.gameObject());
    _pauseButton->SetInteractable(false); // the other players do not wait
    // The stream is returned by reference and belongs to the fever manager, so the caller must not
    // use it after the live is gone.
    return {_scoreView, _feverManager->OnStatusChanged()};
}

Task<> LiveMainPresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo,
                                          std::shared_ptr<PauseManagerBase> pauseManager,
                                          std::vector<int> backgroundClothIds, LiveSkillModel::List skillModels) {
    MakeRoom();
    // Bound to this component, so the suspension ends with the live.
    DeepLinkManager::Suspend().AddTo(*this);
    _startInfo = std::move(startInfo);
    // From here on Update and OnDestroy do their work; both return early while this is null.
    _pauseManager = std::move(pauseManager);
    if (_startInfo->IsVanticSingle())
        _lastVanticPlayableCheckedTime = DateTimeHelper::Now(); // the caller has checked it before starting the live

    if (skillModels.empty())
        skillModels = LiveSkillModel::CreateLiveSkillModel(_startInfo->Mode().GetCards(*_startInfo));
    // Passes a copy, since the stage still needs the list and takes it over by move further down.
    CreateLiveModel(skillModels);
    InitializeViews();
    // The wiring below subscribes to the sound manager and sets its output device, so it is
    // initialized first.
    _soundManager->Initialize();
    WirePause();
    WireSkip();
    WireMedley();
    WireSoundOutput();

    // First, because a live whose video cannot be shown uses the normal stage.
    if (WantsMovie(*_startInfo))
        _isMovieMode = co_await _movieManager->InitializeAsync(_startInfo->Charts.at(0)->Master->Music());
    // The three loads do not depend on one another and are awaited together.
    std::vector<Task<>> loads;
    loads.push_back(LoadNotesAsync(_noteManager, _startInfo, GetSection()));
    loads.push_back(_tapEffectManager->InitializeAsync({}, true));
    loads.push_back(_stage->InitializeAsync(std::move(skillModels), std::move(backgroundClothIds)));
    co_await WhenAll(std::move(loads));

    ScreenUtility::SetInGameResolution();
    FrameRateUtility::SetInGameRate();
    // Needs the loaded notes, so it cannot move above the WhenAll.
    LiveModel->SetPartialFullComboDefault(_noteManager->GetAllNotes());

    co_await AfterLayout(DestroyToken()); // glyphs depend on the resolution
    PrepareToAppear(*this);
    _skillManager->Prepare();
    if (_scoreView)
        _scoreView->Prepare();
}

void LiveMainPresenter::CreateLiveModel(LiveSkillModel::List skillModels) {
    LiveModel = std::make_shared<Zav::LiveModel>(*_startInfo, std::move(skillModels), _startInfo->GetDeckPower(),
                                                 _startInfo->GetPassiveSkillData());
    // The mode gets the finished model before the views are filled, because they ask the mode for
    // its total and rules.
    _startInfo->Mode().Prepare(*_startInfo, LiveModel);
}

void LiveMainPresenter::InitializeViews() {
    if (_scoreView)
        _scoreView->Initialize(*_startInfo, LiveModel->ShowTechnicalScore);
    // The counters accompany the score: with the score view absent or inactive they stay hidden
    // even if the option is on.
    if (_evaluationCountView)
        _evaluationCountView->SetActive(Option::Current().ShowEvalutionCount && _scoreView &&
                                        _scoreView->gameObject().IsActive());
    if (_hpView) {
        const LiveMode& mode = _startInfo->Mode();
        const LiveHP hp = mode.GetRules(*_startInfo).HP;
        // The maximum is set before ShowModel below passes the current HP to the view.
        _hpView->SetMaxHP(hp.Full);
        _hpView->SetDecidesClear(mode.NeedsHP(*_startInfo));
        _hpView->gameObject().SetActive(hp.IsShown);
    }
    // Destroying the view in other modes makes the later null tests skip it, so EvaluateNote and
    // UpdateEnemyScore need no question about the mode.
    if (IsSugorokuVSLive())
        _sugorokuVSLiveView->Initialize(*_startInfo->SugorokuInfo);
    else if (_sugorokuVSLiveView)
        _sugorokuVSLiveView->gameObject().Destroy();
    ShowModel();
}

void LiveMainPresenter::ShowModel() {
    const auto total = GradeTotal();
    if (_scoreView)
        _scoreView->UpdateView(total ? *total : *LiveModel, 0);
    UpdateHPView();
    ResetEvaluationCount();
}

void LiveMainPresenter::ResetEvaluationCount() {
    // There must be at least as many counts as labels, since at() throws beyond the end.
    for (size_t i = 0; i < _evaluationCountTexts.size(); ++i)
        _evaluationCountTexts[i]->SetText(std::to_string(LiveModel->GetEvaluationCounts().at(i)));
}

void LiveMainPresenter::WirePause() {
    _pauseManager->SoundManager = _soundManager;
    auto pause = [this] { Pause(); };
    if (_pauseButton) {
        // Index 0 pauses on a click; other values need a long press, which keeps a stray touch
        // during play from pausing.
        if (Option::Current().InGamePressLiveOptionButtonTypeIndex == 0)
            AddSE(_pauseButton->OnClick()).Subscribe(pause);
        else
            _pauseButton->OnLongPress().Subscribe(pause);
        AndroidBackKey::RegisterClickCallback(_pauseButton);
    }
    // StartWith adds the current state, so an app that is already in the background during set-up
    // is handled like one that loses focus later.
    ApplicationEvents::Focused()
        .StartWith(ApplicationEvents::HasFocus())
        .Subscribe([this](bool hasFocus) {
            if (!hasFocus)
                PauseInBackgroundAsync().Forget();
        })
        .AddTo(*this);
    // Once the chart's time is over the song can no longer be paused by the button, except in
    // training. ResetAsync enables it again.
    _noteManager->OnChartTimeEnded()
        .Subscribe([this] {
            if (_pauseButton && !_startInfo->IsTraining)
                _pauseButton->SetInteractable(false);
        })
        .AddTo(*this);

    // Other pause managers give null here and offer no restart, skip or loop retirement.
    if (auto manager = std::dynamic_pointer_cast<NormalPauseManager>(_pauseManager)) {
        // Restarts from time 0 with rewinding, so for a chart under the unlock check the server is
        // asked each time.
        manager->OnReset().Subscribe([this] { ResetAsync(0, false).Forget(); }).AddTo(*this);
        manager->OnSkip().Subscribe([this] { _soundManager->StopForSkip(); }).AddTo(*this);
        manager->OnAutoLoopRetire()
            .Subscribe([this] { ExitOnFailureAsync(RetireAutoLoopAsync()).Forget(); })
            .AddTo(*this);
    }
}

/// A song that has not begun yet cannot be paused, and must not begin without its player either. Any other is paused in
/// this frame, before the held notes miss the fingers that the other window has taken.
Task<> LiveMainPresenter::PauseInBackgroundAsync() {
    const CancellationToken token = DestroyToken();
    // If the focus is lost at time -1 and returns at -0.5, the loop ends and nothing is paused. If
    // it stays away, the pause comes in the first frame with a time above 0. The token ends the
    // wait when the live is destroyed.
    while (_soundManager->Time() <= 0 && !ApplicationEvents::HasFocus())
        co_await NextFrame(token);
    if (!ApplicationEvents::HasFocus())
        Pause();
}

void LiveMainPresenter::Pause() {
    // Without this test, a focus or device change during the exit could open the pause popup
    // again.
    if (!HasLeft())
        _pauseManager->PauseWithPopupAsync().Forget();
}

void LiveMainPresenter::WireSkip() {
    if (!_skipButton)
        return;
    // Visible only in a tutorial in progress on route B. A press ends the note loop in the same
    // way as leaving does, but without a leave flag, so the flow goes on to the finish.
    _skipButton->gameObject().SetActive(TutorialManager::IsTutorialInProgress() && *TutorialManager::IsRouteB);
    AddSE(_skipButton->OnClick()).Subscribe([this] { _soundManager->StopForSkip(); });
}

void LiveMainPresenter::WireMedley() {
    if (!_startInfo->IsMedley())
        return;
    for (const auto& chart : _startInfo->Charts) // now, because decoding an image during the song could delay a frame
        TextureCache::Instance()
            .GetOrLoadAsync(chart->Master->Music()->GetTexturePath(DateTimeHelper::Now(), true))
            .Forget();
    // The number from the sound manager is an index into the charts and must be in range, as at()
    // throws otherwise. The band stays hidden while the judgement counts are displayed.
    auto show = [this](const Ptr<MedleySongNameAnimation>& band, int song) {
        if (band && !Option::Current().ShowEvalutionCount)
            band->PlayAsync(_startInfo->Charts.at(size_t(song))->Master->Music()).Forget();
    };
    _soundManager->OnChangingMusic()
        .Subscribe([this, show](int song) { show(_medleyBeforeAnimation, song); })
        .AddTo(*this);
    _soundManager->OnChangedMusic()
        .Subscribe([this, show](int song) { show(_medleyAfterAnimation, song); })
        .AddTo(*this);
}

void LiveMainPresenter::WireSoundOutput() {
    using enum SoundOutputDeviceType;
    // Evaluated at each call, so a device change is judged by the output in use at that moment.
    auto connected = [] { return Option::Current().IsWirelessOutput() ? BluetoothDevice : BuiltinSpeaker; };
    const auto setting = _startInfo->SoundOutputDeviceType;
    ApplySoundOutput(setting == Auto ? connected() : setting);
    SoundDevice::Output()
        .Changed()
        .Subscribe([this, setting, connected] {
            // With Auto, unplugging a wireless headset switches to the built-in speaker settings.
            // A fixed choice keeps its settings, but the live is paused in both cases.
            if (setting == Auto)
                ApplySoundOutput(connected());
            Pause();
        })
        .AddTo(*this);
}

void LiveMainPresenter::ApplySoundOutput(SoundOutputDeviceType device) {
    const Option& option = Option::Current();
    const bool isWireless = device == SoundOutputDeviceType::BluetoothDevice;
    // Stands before the other settings, so an invalid device leaves stereo, tap volume and pause
    // manager as they were.
    _soundManager->SetSoundOutputDeviceType(device); // throws for an invalid device
    _soundManager->SE().SetStereo(isWireless ? option.BluetoothIsStereo : option.IsStereo);
    option.ApplyTapSoundVolume(isWireless);
    _pauseManager->SoundOutputDeviceType = device;
}

ChartSectionType LiveMainPresenter::GetSection() const {
    using enum ChartSectionType;
    // The order decides: route B wins over the tutorial version, and the mode is asked only
    // outside tutorials. A second-version tutorial that is not a lesson, for example, plays just
    // the End section.
    if (*TutorialManager::IsRouteB)
        return Full;
    if (TutorialManager::IsTutorialV2())
        return _startInfo->IsTutorialLesson ? Full : End;
    if (TutorialManager::IsTutorialInProgress())
        return _startInfo->IsRehearsal ? Full : End;
    return _startInfo->Mode().GetSection(*_startInfo);
}

void LiveMainPresenter::OnDestroy() {
    if (!_pauseManager) // the set-up has not completed
        return;
    Time::SetScale(1); // an expired session, for example, closes a live that is paused
    ScreenUtility::SetOutGameResolution();
    FrameRateUtility::SetOutGameRate();
    AssistOption::Discard();
    ScreenSleep::SetAllowed(true);
    ScreenTapEffectController::Disabled = false;
    // When the results have taken over, notifications stay stopped beyond this live.
    if (!_isResultShown)
        RemoteNotificationManager::ResumeDisplayNotification();
}

} // namespace Zav
