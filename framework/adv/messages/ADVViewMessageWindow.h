#pragma once
#include "framework/adv/messages/ADVViewSpeakerWindow.h"
#include "framework/adv/objects/ADVViewObjectBase.h"

#include <functional>
#include <string>

namespace Zarodor::ADV {

/// Types a message character by character.
class ADVViewMessageWindow : public ADVViewObjectBase {
  public:
    /// `duration` is seconds per character. `onComplete` runs once the whole text is visible.
    void Show(const std::string& text, float duration, std::function<void()> onComplete);
    /// Ends the typing.
    void ShowAll();
    void Clear();

    void UpdateSpeaker(const std::string& speakerName, int characterId) {
        _speaker->UpdateSpeaker(speakerName, characterId);
    }
    void ClearSpeaker() { _speaker->Clear(); }
    void SetAutoIndicatorActive(bool active) { _autoIndicator->SetActive(active); }
    void SwitchFinishIcon(bool isShow) { _finishIcon->SetActive(isShow); }

    bool IsRunningMessage() const { return _messageTween.IsPlaying(); }
    /// In characters, without tags.
    int MessageLength() const { return _messageLength; }
    /// Whether the page-end icon appears after typing.
    bool FinishIconEnabled() const { return _finishedIconEnabled; }
    void SetFinishIconEnabled(bool value);
    float FontSize() const { return _messageText->Size(); }
    void SetFontSize(float value) { _messageText->SetSize(value); }

    using ADVViewObjectBase::Show;
    /// Does nothing while all windows are hidden.
    Task<> FadeAsync(FadeType fadeType, float duration) override;

    MORE_FIELDS(ADVViewObjectBase, _messageText, _finishIcon, _autoIndicator, _speaker)

  private:
    Ptr<Label> _messageText;
    Ptr<GameObject> _finishIcon, _autoIndicator;
    Ptr<ADVViewSpeakerWindow> _speaker;
    int _messageLength = 0;
    Tween _messageTween;
    bool _finishedIconEnabled = true;
    std::function<void()> _onMessageShowingCompleted;
};

} // namespace Zarodor::ADV
