#include "client/scenes/story/player/ADVMenuManager.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/story/ADVStarterZav.h"
#include "client/scenes/story/AdvPlayer.h"
#include "client/scenes/story/player/Effects.h"
#include "client/ui/controls/InSceneLoading.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/adv/ADVDebugLog.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/adv/backlog/ADVBacklogManager.h"
#include "framework/adv/choices/ADVSelectManager.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/messages/ADVViewMessageWindow.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "shared/masters/EpisodeMaster.h"

namespace Zav {

using Zarodor::Input::InputBlockController;

/// Asks whether to skip one or all episodes while several are queued.
class ADVSkipConfirmPopup final : public ZavPopupContentBase {
  public:
    enum class SkipType { Cancel, NextEpisode, BreakPlay };

    Task<SkipType> ShowConfirmPopupAsync() {
        using enum DefinedGameTextType;
        SetTitle(SkipConfirmPopupTitle);
        _text->SetText(ToText(SkipConfirmPopupContent));
        const auto cancel = co_await AddCancelButtonAsync();
        const auto next = co_await AddCloseButtonAsync(SkipConfirmPopupNextEpisodeButtonLabel);
        const auto leave = co_await AddOKButtonAsync(true);
        const auto pressed = co_await AskAsync({cancel->Button(), next->Button(), leave->Button()});
        co_return SkipType(pressed.value_or(0));
    }

    MORE_FIELDS(ZavPopupContentBase, _text)

  private:
    Ptr<Label> _text;
};

namespace {

constexpr float TransitionTime = 0.3f;
constexpr int LoadingSortOrder = 100;

} // namespace

void ADVMenuView::Awake() {
    SlidingWindow::Awake();
    AddSE(_openButton->OnClick()).Subscribe([this] { Toggle(); });
    AddSE(_skipButton->OnClick(), OutgameSE::Cancel);
    AddSE(_backLogButton->OnClick());
    AddSE(_closeBacklogButton->OnClick(), OutgameSE::Cancel);
}

Stream<> ADVMenuView::OnClickAutoButton() const {
    return Merge(std::vector<Stream<>>{_autoButtons.at(0)->OnClick(), _autoButtons.at(1)->OnClick()});
}

void ADVMenuView::SetMenuButtonOverlayActive(bool active) {
    for (const auto& button : {_skipButton, _autoButtons.at(0), _autoButtons.at(1), _hideUIButton})
        button->SetInteractable(!active);
}

void ADVMenuView::ToggleAutoUI(bool isAutoOn) {
    _autoButtons.at(0)->gameObject().SetActive(isAutoOn);
    _autoButtons.at(1)->gameObject().SetActive(!isAutoOn);
}

void ADVMenuView::PressBack(bool isBacklogOpen) {
    (isBacklogOpen                            ? _closeBacklogButton
     : _showUIButton->gameObject().IsActive() ? _showUIButton
                                              : _openButton)
        ->Click();
}

void ADVTitleAnimation::Start() {
    if (_unpauseButton)
        _unpauseButton->OnClick().Subscribe([this] { Unpause(); }).AddTo(*this);
}

void ADVTitleAnimation::Pause() {
    if (AllowPause)
        SetPaused(true);
}

void ADVTitleAnimation::Unpause() {
    if (IsBeingPaused)
        SetPaused(false);
}

void ADVTitleAnimation::Stop() {
    SetPaused(false);
    _animation->Stop();
}

void ADVTitleAnimation::SetPaused(bool isPaused) {
    IsBeingPaused = isPaused;
    for (const auto& state : _animation->States())
        state->SetSpeed(isPaused ? 0 : 1);
}

void ADVMenuManager::Start() {
    _saveData = ADVUserConfigSaveData::Load();
    const auto listen = [this](const Stream<>& clicks, std::function<void()> action) {
        clicks.Subscribe(std::move(action)).AddTo(*this);
    };
    listen(_menuView->OnClickSkipButton(), [this] { SkipAsync().Forget(); });
    listen(_menuView->OnClickAutoButton(), [this] { ToggleAuto(); });
    listen(_menuView->OnClickBacklogButton(), [this] { OpenBacklogAsync().Forget(); });
    listen(_menuView->OnClickCloseBacklogButton(), [this] { CloseBacklogAsync().Forget(); });
    listen(_menuView->OnClickHideUIButton(), [this] { SetUIActiveAsync(false).Forget(); });
    listen(_menuView->OnClickShowUIButton(), [this] { SetUIActiveAsync(true).Forget(); });

    _selectManager->IsMenuButtonsActive
        .Subscribe([this](bool isUsable) {
            _menuView->SetMenuButtonOverlayActive(!isUsable);
            if (!isUsable && _isUIHidden) // a choice shows the interface again
                SetUIActiveAsync(true).Forget();
        })
        .AddTo(*this);
    AndroidBackKey::RegisterCallback(
        [this] {
            _menuView->PressBack(_backlogManager->IsOpen());
            return true;
        },
        [self = Ptr(this)] { return !self; });
    UpdateAutoStatus(_saveData.UserConfig.Auto);
}

void ADVMenuManager::UpdateAutoStatus(bool on) {
    _menuView->ToggleAutoUI(on);
    if (on)
        _menuView->Close();
    _messageManager->SetIsAutoOn(on);
    _messageManager->SetTargetWindowSetAction([on](ADVViewMessageWindow& window) {
        window.SetAutoIndicatorActive(on);
        window.SetFinishIconEnabled(!on);
    });
    for (const auto& title : _titleAnimations) {
        title->AllowPause = !on;
        if (on)
            title->Unpause();
    }
}

void ADVMenuManager::ToggleAuto() {
    const bool on = _saveData.UserConfig.Auto = !_saveData.UserConfig.Auto;
    _saveData.Save();
    UpdateAutoStatus(on);
    SoundPlayer::SE().Play(on ? OutgameSE::OK : OutgameSE::Cancel);
}

// The button also opens the log itself, through the engine's backlog manager.
Task<> ADVMenuManager::OpenBacklogAsync() {
    UpdateAutoStatus(false);
    const auto block = InputBlockController::BlockWithUsing();
    _backlogWindow->SetLocalScale({0, 0, 0});
    co_await ScaleTo(*_backlogWindow, 1, TransitionTime).Wait();
}

Task<> ADVMenuManager::CloseBacklogAsync() {
    UpdateAutoStatus(_saveData.UserConfig.Auto);
    const auto block = InputBlockController::BlockWithUsing();
    co_await ScaleTo(*_backlogWindow, 0, TransitionTime).Wait();
    if (_backlogManager)
        _backlogManager->OnClickLogEvent();
}

Task<> ADVMenuManager::SetUIActiveAsync(bool active) {
    _isUIHidden = !active;
    _menuView->SetShowUIButtonActive(!active);
    CanvasGroup& menu = *_menuView->GetComponent<CanvasGroup>();
    menu.SetBlocksHits(active);
    _uiFade.Stop();
    _uiFade = FadeTo(menu, active ? 1 : 0, TransitionTime).SetEase(Ease::Linear);
    return WhenAll(_messageManager->SetActiveMessageWindowAsync(active), _uiFade.Wait());
}

Task<bool> ADVMenuManager::ConfirmSkipAsync() {
    using SkipType = ADVSkipConfirmPopup::SkipType;
    const ADVPlayParams& params = ADVPlayParams::Instance();
    if (AdvPlayer::CurrentEpisodes->size() < 2 || (params.ExistSelection && !params.CanContinuousPlay))
        co_return true;
    UpdateAutoStatus(false);
    *ADVStarterZav::IsAskingToSkip = true;
    const Disposing answered = Disposable([] { *ADVStarterZav::IsAskingToSkip = false; });
    const auto popup = co_await Zarodor::Popup::PopupCreator::CreateAsync<ADVSkipConfirmPopup>();
    const SkipType answer = co_await popup->ShowConfirmPopupAsync();
    if (!IsAlive())
        co_return false;
    UpdateAutoStatus(_saveData.UserConfig.Auto);
    if (answer == SkipType::BreakPlay)
        *ADVStarterZav::BreakContinuousPlay = true;
    co_return answer != SkipType::Cancel;
}

Task<> ADVMenuManager::SkipAsync() {
    if (std::exchange(_isSkipping, true))
        co_return;
    const Disposing done = Disposable([this] { _isSkipping = false; });
    const auto story = ADVInstanceManager::Current();
    if (!co_await ConfirmSkipAsync() || !story)
        co_return;
    const bool isOver = story->FunctionProvider()->StopToken().IsCanceled();
    if (isOver || !_selectManager->IsMenuButtonsActive.Value()) // the end or a choice was reached behind the question
        co_return;
    *ADVStarterZav::IsSkipped = true;
    if (ADVPlayParams::Instance().ExistSelection)
        co_return co_await SkipToSelectionAsync();

    const auto block = InputBlockController::BlockWithUsing();
    if (!AdvPlayer::CurrentEpisodes->empty()) {
        const Episode episode = AdvPlayer::CurrentEpisodes->front();
        const auto master = episode.Master();
        if (master && master->ADVLiveID > 0 && episode.GoToAfterCommandType != AdvPlayer::MoveToLiveCommand) {
            ADVDebugLog::Log("「ライブへ移動」コマンド(スキップ時実行)が実行されました");
            UpdateAutoStatus(false);
            co_await AdvPlayer::MoveToLiveAsync(master->ADVLiveID);
        }
    }
    if (story)
        co_await story->DestroyAsync();
}

Task<> ADVMenuManager::SkipToSelectionAsync() {
    const auto block = InputBlockController::BlockWithUsing();
    const auto loading = InSceneLoading::ShowWithUsing(LoadingSortOrder);
    const float voiceVolume = ADVPlayParams::Instance().VoiceVolume.Value();
    ADVPlayParams::Instance().IsSkipToSelection = true;
    ADVPlayParams::Instance().VoiceVolume.SetValue(0);
    TapThrough();
    for (const auto& title : _titleAnimations)
        title->Stop();
    // The parameters are destroyed with the story, so nothing needs to be restored if the menu is gone.
    co_await While([] { return ADVPlayParams::Instance().IsSkipToSelection; }, DestroyToken());
    ADVPlayParams::Instance().VoiceVolume.SetValue(voiceVolume);
    co_await _fadeManager->FadeOutAsync();
}

void ADVMenuManager::TapThrough() {
    if (const auto window = _messageManager->TargetWindow(); window && window->IsRunningMessage())
        _messageManager->OnClickScreenButton().Publish();
    _messageManager->OnClickScreenButton().Publish();
}

} // namespace Zav

COMPONENT(Zav::ADVMenuView)
COMPONENT(Zav::ADVTitleAnimation)
COMPONENT(Zav::ADVMenuManager)
COMPONENT(Zav::ADVSkipConfirmPopup)
ANIMATION_EVENT(Zav::ADVTitleAnimation, Pause)
