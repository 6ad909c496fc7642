#pragma once
#include "engine/sound/Playback.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/adv/ADVDebugLog.h"
#include "framework/adv/characters/ADVViewCharacterIcon.h"
#include "framework/adv/messages/ADVViewMessageWindow.h"

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace Zarodor::ADV {

class ADVViewTitleWindow;

/// Shows messages in the target window, and turns the page on a tap, in auto mode and in skip mode.
class ADVMessageManager : public Component {
  public:
    using Callback = std::function<void()>;

    // The latest speaker; copied into each backlog entry.
    int LastSpeakerCharacterId = -1;
    std::string LastSpeakerName;
    /// Replays the voices of the next message, which moves it into the backlog. See `AppendVoiceAction`.
    Callback LastVoiceAction;
    /// Completing it ends the running message.
    std::optional<Completion<>> CurrentTaskSource;

    /// Each is called once and then cleared.
    Callback OnStartRunningMessage, OnFinishRunningMessage;
    /// Called whenever a message has been typed out.
    Callback OnMessageShowingCompleted;

    /// Types a message and waits until the page is turned. `onCancel` runs when a tap cuts the typing short.
    virtual Task<> ShowMessageAsync(std::string message, Callback onCancel, Callback onFinish);
    virtual void UpdateSpeaker(const std::string& speakerName, int characterId);
    /// Waits for the typing, the voices and the reading time, then turns the page.
    virtual Task<> AutoTurnPageAsync(CancellationToken cancellationToken);
    /// Waits until the target window has stopped typing.
    virtual Task<> WaitMessageFinishedAsync();
    /// Shows a whole message without waiting.
    void ShowAllMessage(const std::string& message);

    /// The tap that turns the page stops this voice, and auto mode waits for it.
    void AddVoicePlayback(Playback playback);
    void AppendVoiceAction(Callback replay);

    bool IsAutoOn() const { return _isAutoOn; }
    void SetIsAutoOn(bool value);
    const Event<>& OnClickScreenButton() const { return _screenButton->OnClick(); }

    /// Registered windows are those that `SetActiveMessageWindowAsync` fades. A destroyed one frees its name.
    void AddMessageWindow(const std::string& windowName, Ptr<ADVViewMessageWindow> window);
    void RemoveMessageWindow(const std::string& windowName);
    Task<> SetActiveMessageWindowAsync(bool isActive);
    bool AreWindowsActive() const { return _isActive; }

    /// The window that receives text, or null.
    Ptr<ADVViewMessageWindow> TargetWindow() const { return _targetWindow; }
    /// Like `TargetWindow`, but throws when there is none.
    ADVViewMessageWindow& RequireTargetWindow() const;
    void SetTargetWindow(Ptr<ADVViewMessageWindow> window);
    /// The action runs on the present target window and on every later one.
    void SetTargetWindowSetAction(std::function<void(ADVViewMessageWindow&)> action);

    /// Copies the named story template, or the default window when there is none.
    Task<Ptr<ADVViewMessageWindow>> CreateWindowAsync(std::string name);
    /// Creates the icon in the target window when `window` is null.
    Ptr<ADVViewCharacterIcon> CreateCharacterIcon(Ptr<ADVViewMessageWindow> window);
    /// Hides the default window.
    void Hide() { _messageWindowPrefab->gameObject().SetActive(false); }
    void SwitchFinishIcon(bool isShow) { RequireTargetWindow().SwitchFinishIcon(isShow && !_isAutoOn); }

    Task<> ShowTitleAsync(std::string title, bool isMain);
    Task<> ShowAltEndTitleAsync(std::string title) { return ShowTitleAsync(std::move(title), false); }

    /// Logs a text with more or longer lines than the configuration allows.
    static void WarningChecker(const std::string& text, ADVDebugLog::LogType logType);

    void Awake() override;
    void Update() override;
    void OnDestroy() override;

    FIELDS(_messageWindowPrefab, copied(_characterIconPrefab), _titleWindow, _subTitleWindow, _screenButton)

  private:
    void CheckNewMessage(const std::string& message) const;
    void OnTap();
    void EndMessage();
    void ApplyAutoState();
    void ForgetDestroyedWindows();

    Ptr<ADVViewMessageWindow> _messageWindowPrefab;
    Ptr<ADVViewCharacterIcon> _characterIconPrefab;
    Ptr<ADVViewTitleWindow> _titleWindow, _subTitleWindow;
    Ptr<Button> _screenButton;

    Ptr<ADVViewMessageWindow> _targetWindow;
    std::function<void(ADVViewMessageWindow&)> _onTargetWindowSet;
    std::map<std::string, Ptr<CanvasGroup>> _messageWindows;
    std::vector<Playback> _playbacks;
    Callback _onTypingCanceled;
    AutoCancellationTokenSource _autoCancellationSrc{*this}, _windowFadeCanceller{*this};
    int _messageNumber = 0;
    bool _isAutoOn = false, _isActive = true;
};

} // namespace Zarodor::ADV
