/*
 * Types text by raising the number of visible characters with a tween. The tween's natural end and
 * an early finish both go through ShowAll, which lifts the limit, shows the page-end icon if
 * enabled and reports completion. The manager reads IsRunningMessage, which follows the tween, to
 * tell a tap during typing from one after it.
 */
#include "framework/adv/messages/ADVViewMessageWindow.h"

#include "engine/core/Text.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/script/ADVCommandBase.h"
#include "framework/extensions/StringExtensions.h"

namespace Zarodor::ADV {

void ADVViewMessageWindow::Show(const std::string& text, float duration, std::function<void()> onComplete) {
    if (_messageTween.IsPlaying()) {
        ADVDebugLog::LogError("_messageTween is not null");
        _messageTween.Stop();
    }
    _messageLength = int(CountCharacters(Extensions::RemoveRichTextTag(text)));
    _onMessageShowingCompleted = std::move(onComplete);

    // The label has the whole text from the start, so lines never reflow and no half-typed tag shows.
    _messageText->SetText(text);
    _messageText->SetVisibleCharacters(0);
    // For 20 characters at 0.05 seconds each, the count climbs from 0 to 20 in 1 second.
    _messageTween = Tween::Between<int>(0, _messageLength, float(_messageLength) * duration,
                                        [this](int count) { _messageText->SetVisibleCharacters(count); });
    _messageTween.SetEase(Ease::Linear).OnComplete([this] { ShowAll(); }).TieTo(*this);
    SwitchFinishIcon(false);
}

void ADVViewMessageWindow::ShowAll() {
    _messageTween.Stop();
    _messageText->SetVisibleCharacters(-1);
    if (_finishedIconEnabled)
        SwitchFinishIcon(true);
    // The call clears the callback, so a repeated ShowAll, as in skip mode, reports once.
    CallOnce(_onMessageShowingCompleted);
}

Task<> ADVViewMessageWindow::FadeAsync(FadeType fadeType, float duration) {
    const auto messages = GetComponentInParent<ADVMessageManager>();
    return messages && !messages->AreWindowsActive() ? Done() : ADVViewObjectBase::FadeAsync(fadeType, duration);
}

void ADVViewMessageWindow::Clear() {
    _messageText->SetText("");
    SwitchFinishIcon(false);
}

void ADVViewMessageWindow::SetFinishIconEnabled(bool value) {
    _finishedIconEnabled = value;
    // The icon marks a page that has been typed, so it stays off during typing and in an empty
    // window.
    SwitchFinishIcon(value && !IsRunningMessage() && !_messageText->Text().empty());
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVViewMessageWindow)
COMPONENT(Zarodor::ADV::ADVViewSpeakerWindow)
