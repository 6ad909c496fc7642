/*
 * Types out one message at a time in a window that pops up for the first and shrinks away at the
 * end. Initialize leaves everything hidden; ShowMessageAsync may then be called repeatedly, and
 * HideMessageWindowAsync closes the sequence. The typing tween is shared state: ShowAllTexts stops
 * it to reveal the whole text, which also lets the waiting call go on.
 */
#include "client/scenes/events/growth/map/EventGrowthMapMessageView.h"

#include "client/ui/characters/TextSpeed.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::EventGrowthMapMessageView)

namespace Zav {

constexpr float OpeningSeconds = 0.2f, ReadingSeconds = 0.5f;

void EventGrowthMapMessageView::Initialize() {
    _message->SetText("");
    Window().SetLocalScale({});
    gameObject().SetActive(false);
    _buttonScreen->gameObject().SetActive(false);
}

Task<> EventGrowthMapMessageView::ShowMessageAsync(std::string text) {
    gameObject().SetActive(true);
    // Ends the typing of an earlier message before its text and tween are replaced.
    ShowAllTexts();
    const CancellationToken isReplaced = _messageCanceller.Token();
    if (text.empty())
        co_return;
    _buttonScreen->gameObject().SetActive(true);
    // Still at full size from the previous message, the window does not pop up again.
    if (Window().LocalScale().x < 1)
        ScaleTo(Window(), 1.0f, OpeningSeconds).SetEase(Ease::OutBack);
    _message->SetText(std::move(text));
    _message->SetVisibleCharacters(0);
    // The time grows with the text: at 0.05 seconds a letter, 20 letters take 1 second.
    _messageTween = TypeOut(*_message, SecondsPerLetter() * float(_message->CharacterCount()));
    co_await _messageTween.Wait(isReplaced, WhenCanceled::CompleteQuietly);
    // Once canceled, the call returns without the reading pause.
    if (!isReplaced.IsCanceled())
        co_await Delay(ReadingSeconds, isReplaced);
}

void EventGrowthMapMessageView::ShowAllTexts() {
    if (!IsMessagePlaying())
        return;
    _messageTween.Stop();
    _message->SetVisibleCharacters(-1);
}

Task<> EventGrowthMapMessageView::HideMessageWindowAsync(CancellationToken token) {
    _buttonScreen->gameObject().SetActive(false);
    // The text is empty only if no message has been shown since Initialize; there is then nothing
    // to shrink.
    if (!_message->Text().empty())
        co_await ScaleTo(Window(), 0.0f, OpeningSeconds).Wait(std::move(token), WhenCanceled::CompleteQuietly);
    gameObject().SetActive(false);
}

} // namespace Zav
