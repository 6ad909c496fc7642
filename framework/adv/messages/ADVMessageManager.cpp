/*
 * Runs the life of a message: typing in the target window, waiting, and turning the page.
 * ShowMessageAsync starts the typing and then sleeps on CurrentTaskSource. A tap, auto mode and
 * skip mode end that sleep through EndMessage, and the woken call does the clean-up. A window must
 * be the target before text can be shown. The manager also keeps the registered windows, which
 * fade together, and the speaker and voice action that a backlog entry takes.
 */
#include "framework/adv/messages/ADVMessageManager.h"

#include "engine/core/Text.h"
#include "engine/scene/Template.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/messages/ADVViewTitleWindow.h"
#include "framework/adv/script/ADVCommandBase.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "framework/extensions/StringExtensions.h"
#include "framework/extensions/TransformExtensions.h"
#include "framework/sound/CriUtility.h"

#include <algorithm>

namespace Zarodor::ADV {

namespace {

constexpr float WindowFadeTime = 0.3f;

// Fades from the present alpha, so a fade that starts half-way does not jump: from 0.5 to 0, the
// middle is 0.25. The window's own fade is stopped first so that it does not compete for the
// alpha. The group is tested again later because the window can be destroyed during the wait.
Task<> FadeWindowAsync(Ptr<CanvasGroup> group, bool isShown, CancellationToken token) {
    group->SetBlocksHits(false);
    if (const auto window = group->GetComponent<ADVViewMessageWindow>())
        window->StopFade();
    const auto fade = [=, from = group->Alpha(), to = isShown ? 1.f : 0.f](float t) {
        if (group && !token.IsCanceled())
            group->SetAlpha(from + (to - from) * t);
    };
    co_await Helpers::UniTaskHelper::SetIntervalAsync(WindowFadeTime, fade, token);
    if (group)
        group->SetBlocksHits(true);
}

} // namespace

void ADVMessageManager::Awake() {
    _screenButton->OnClick().Subscribe([this] { OnTap(); }).AddTo(*this);
}

void ADVMessageManager::Update() {
    if (!CurrentTaskSource || !ADVPlayParams::Instance().IsSkipMode)
        return;
    if (_targetWindow)
        _targetWindow->ShowAll();
    EndMessage();
}

void ADVMessageManager::OnDestroy() {
    // Without this, a ShowMessageAsync still waiting for its page would stay asleep after the
    // component is gone.
    if (CurrentTaskSource)
        CurrentTaskSource->SetCanceled();
}

Task<> ADVMessageManager::ShowMessageAsync(std::string message, Callback onCancel, Callback onFinish) {
    const ADVPlayParams& params = ADVPlayParams::Instance();
    CheckNewMessage(message);
    RequireTargetWindow().Show(message, params.TextSpeed() * params.ViewSpeed(), OnMessageShowingCompleted);

    EndMessage(); // ends a previous call that is still waiting
    // The local copy is awaited because the member can be replaced by another message. The member
    // must be set before ApplyAutoState, since AutoTurnPageAsync gives up without it.
    const Completion<> pageTurned = CurrentTaskSource.emplace();
    const int number = ++_messageNumber;
    _onTypingCanceled = std::move(onCancel);
    CallOnce(OnStartRunningMessage);
    ApplyAutoState();

    co_await pageTurned;

    // A call ended by a newer one may wake after that one has set up its state. Message 1 then
    // finds _messageNumber at 2 and leaves the state alone, but its own onFinish still runs.
    if (number == _messageNumber) {
        CallOnce(OnFinishRunningMessage);
        _autoCancellationSrc.Cancel();
        CurrentTaskSource.reset();
        _onTypingCanceled = nullptr;
    }
    if (onFinish)
        onFinish();
}

void ADVMessageManager::ShowAllMessage(const std::string& message) {
    CheckNewMessage(message);
    ADVViewMessageWindow& window = RequireTargetWindow();
    window.Show(message, 0, nullptr);
    CallOnce(OnStartRunningMessage);
    window.ShowAll();
    CallOnce(OnFinishRunningMessage);
    _autoCancellationSrc.Cancel();
}

void ADVMessageManager::CheckNewMessage(const std::string& message) const {
    WarningChecker(message, ADVDebugLog::LogType::Warning);
    if (CurrentTaskSource)
        ADVDebugLog::LogError("ShowMessageAsyncが二重に呼ばれています。");
}

void ADVMessageManager::OnTap() {
    // The first tap completes the text and the next one turns the page. The early return keeps the
    // voices playing after the first.
    if (_targetWindow && _targetWindow->IsRunningMessage()) {
        _targetWindow->ShowAll();
        CallOnce(_onTypingCanceled);
        return;
    }
    for (const Playback& playback : std::exchange(_playbacks, {}))
        playback.Stop();
    EndMessage();
}

void ADVMessageManager::EndMessage() {
    // The source is not reset here; the ShowMessageAsync that wakes does that.
    if (CurrentTaskSource)
        CurrentTaskSource->Set();
}

void ADVMessageManager::SetIsAutoOn(bool value) {
    if (std::exchange(_isAutoOn, value) != value)
        ApplyAutoState();
}

void ADVMessageManager::ApplyAutoState() {
    if (_isAutoOn)
        AutoTurnPageAsync(_autoCancellationSrc.Token()).Forget();
    else
        _autoCancellationSrc.Cancel();
}

Task<> ADVMessageManager::AutoTurnPageAsync(CancellationToken cancellationToken) {
    if (!_targetWindow || !CurrentTaskSource)
        co_return;
    const ADVConfig& config = ADVPlayParams::Instance().ConfigOrDefault();
    // Counted from this call, so typing time is included. With a base of 1, 0.1 per character and
    // 20 characters, the page stays for at least 3 seconds, plus the interval.
    const double readAt =
        Time::Now() + config.AutoMinWaitBase + config.AutoMinWaitPerChar * float(_targetWindow->MessageLength());
    const float interval = config.AutoInterval;

    co_await WaitMessageFinishedAsync();
    co_await Until(
        [this, readAt] {
            // Without voices all_of is true, so just the reading time counts.
            return Time::Now() >= readAt && std::ranges::all_of(_playbacks, Sound::CriUtility::IsFinished);
        },
        cancellationToken);
    co_await Delay(interval, cancellationToken);
    EndMessage();
}

Task<> ADVMessageManager::WaitMessageFinishedAsync() {
    co_await While([this] { return _targetWindow && _targetWindow->IsRunningMessage(); });
}

void ADVMessageManager::UpdateSpeaker(const std::string& speakerName, int characterId) {
    if (_targetWindow)
        _targetWindow->UpdateSpeaker(speakerName, characterId);
    LastSpeakerName = speakerName;
    LastSpeakerCharacterId = characterId;
}

void ADVMessageManager::AddVoicePlayback(Playback playback) {
    std::erase_if(_playbacks, Sound::CriUtility::IsFinished);
    _playbacks.push_back(std::move(playback));
}

void ADVMessageManager::AppendVoiceAction(Callback replay) {
    // Wraps the earlier action instead of replacing it: after voices A and B are appended, one
    // call runs A's replay and then B's. The new replay is called unchecked, so it must not be
    // empty.
    LastVoiceAction = [earlier = std::move(LastVoiceAction), replay = std::move(replay)] {
        if (earlier)
            earlier();
        replay();
    };
}

void ADVMessageManager::AddMessageWindow(const std::string& windowName, Ptr<ADVViewMessageWindow> window) {
    // Runs first, or a destroyed window would still hold its name. For a name in use, the old
    // entry stays and an error is logged.
    ForgetDestroyedWindows();
    if (!_messageWindows.try_emplace(windowName, Extensions::GetOrAddComponent<CanvasGroup>(window->gameObject()))
             .second)
        ADVDebugLog::LogError("同じ名前のウインドウがすでに存在しています。windowName: " + windowName);
}

void ADVMessageManager::RemoveMessageWindow(const std::string& windowName) {
    if (_messageWindows.erase(windowName) == 0)
        ADVDebugLog::LogError("指定した名前のウインドウが存在しません。windowName: " + windowName);
}

void ADVMessageManager::ForgetDestroyedWindows() {
    std::erase_if(_messageWindows, [](const auto& entry) { return !entry.second; });
}

Task<> ADVMessageManager::SetActiveMessageWindowAsync(bool isActive) {
    // Set before the fades, so a window that becomes the target meanwhile gets the matching alpha
    // at once.
    _isActive = isActive;
    ForgetDestroyedWindows();
    const CancellationToken token = _windowFadeCanceller.Token();
    std::vector<Task<>> fades;
    for (const auto& [name, group] : _messageWindows)
        fades.push_back(FadeWindowAsync(group, isActive, token));
    return WhenAll(std::move(fades));
}

ADVViewMessageWindow& ADVMessageManager::RequireTargetWindow() const {
    if (!_targetWindow)
        throw Error("no message window is the target; use 再生ウインドウ first");
    return *_targetWindow;
}

void ADVMessageManager::SetTargetWindow(Ptr<ADVViewMessageWindow> window) {
    if (_targetWindow)
        _targetWindow->SwitchFinishIcon(false);
    window->Clear();
    Extensions::GetOrAddComponent<CanvasGroup>(window->gameObject()).SetAlpha(_isActive ? 1 : 0);
    _targetWindow = window;
    if (_onTargetWindowSet)
        _onTargetWindowSet(*window);
}

void ADVMessageManager::SetTargetWindowSetAction(std::function<void(ADVViewMessageWindow&)> action) {
    _onTargetWindowSet = std::move(action);
    // Also runs for a window that is already the target, so the action can be set before or after
    // the window.
    if (_targetWindow && _onTargetWindowSet)
        _onTargetWindowSet(*_targetWindow);
}

Task<Ptr<ADVViewMessageWindow>> ADVMessageManager::CreateWindowAsync(std::string name) {
    if (!name.empty()) {
        // Three cases end at the default window: an empty name, a template that is not found, and
        // one without a message window, whose copy is destroyed first.
        if (const auto prefab = co_await ADVAssetLoader::LoadAsync<Template>(name)) {
            GameObject& object = prefab->Instantiate(&transform());
            if (const auto window = object.GetComponent<ADVViewMessageWindow>())
                co_return window;
            object.Destroy();
        }
    }
    co_return Copy(*_messageWindowPrefab, &transform());
}

Ptr<ADVViewCharacterIcon> ADVMessageManager::CreateCharacterIcon(Ptr<ADVViewMessageWindow> window) {
    return Copy(*_characterIconPrefab, &(window ? *window : RequireTargetWindow()).transform());
}

Task<> ADVMessageManager::ShowTitleAsync(std::string title, bool isMain) {
    // At a view speed of 0 or below, the task is complete at once and no banner shows.
    if (ADVPlayParams::Instance().ViewSpeed() <= 0)
        return Done();
    return (isMain ? _titleWindow : _subTitleWindow)->ShowAsync(std::move(title));
}

void ADVMessageManager::WarningChecker(const std::string& text, ADVDebugLog::LogType logType) {
    const ADVConfig& config = ADVPlayParams::Instance().ConfigOrDefault();
    // Tags are removed before counting, since they are not part of the visible text.
    const auto lines = Split(Extensions::RemoveRichTextTag(text), "\n");
    if (int(lines.size()) > config.MaxTextRow)
        ADVDebugLog::Log(Format("想定行数より多いセリフです 想定行数 {0} : 対象行数 {1}：内容 {2}", config.MaxTextRow,
                                lines.size(), text),
                         logType);
    for (const std::string& line : lines)
        if (const int length = int(CountCharacters(line)); length > config.MaxTextLength)
            ADVDebugLog::Log(Format("想定文字数より多いです 想定文字数 {0} : 対象文字数 {1}：内容 {2}",
                                    config.MaxTextLength, length, text),
                             logType);
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVMessageManager)
COMPONENT(Zarodor::ADV::ADVViewTitleWindow)
