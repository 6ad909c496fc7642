/*
 * Scrolls a text that is wider than its frame. `Fit` measures the text and prepares the label,
 * `Play` starts a tween that moves it to the left, and `Stop` puts it back. A present `_tweener`
 * blocks another play until it is cleared. `Update` compares the frame's width with the one last
 * fitted, and fits and restarts when it differs.
 */
#include "client/ui/controls/LoopText.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::LoopText)

namespace Zav {
namespace {

constexpr float TextSpace = 50; ///< the gap between a text with several lines and its copy

bool HasLineBreak(const std::string& text) { return text.find_first_of("\r\n") != std::string::npos; }

} // namespace

void LoopText::SetText(const std::string& str) {
    Stop();
    _shownText = str;
    Fit();
}

void LoopText::Fit() {
    // The copy from an earlier fit is a child of the label and would otherwise remain beside the
    // new one.
    DestroyChildren(_text->transform());
    _text->SetWraps(false);
    _text->SetText(_shownText);

    const Vector2 frame = _container->Size();
    _fittedWidth = frame.x;
    // Measured before the text is extended below, so the decision concerns the plain text.
    _needLoop = _text->PreferredWidth() > frame.x;
    _text->SetAlignment(_needLoop ? HorizontalAlignment::Left : _stopToTextAlignmentOptions, VerticalAlignment::Middle);
    // Appends the beginning of the text to its end, so that the loop is seamless.
    if (_needLoop && !HasLineBreak(_shownText))
        _text->SetText(Format(DefinedGameTextType::LoopTextOverflow, _shownText));
    _text->rect().SetSize({std::max(frame.x, _text->PreferredWidth()), frame.y});
    if (_needLoop && HasLineBreak(_shownText)) {
        RectTransform& copy = Copy(*_text, &_text->transform()).rect();
        copy.SetLocalScale({1, 1, 1});
        copy.SetAnchoredPosition({_text->PreferredWidth() + TextSpace, 0});
    }
}

void LoopText::Play(int loopCount) {
    if (!CanLoop())
        return;
    const float width = _text->PreferredWidth();
    // Without line breaks, a label 800 units wide moves by 400, which takes about 2.7 seconds at
    // 150 units per second.
    const float distance = HasLineBreak(_text->Text()) ? width * 1.5f + TextSpace : width / 2;
    ++_plays;
    _tweener = AnchoredMoveToX(_text->rect(), -distance, distance / _speed)
                   .SetEase(Ease::Linear)
                   .SetLoops(std::max(loopCount, -1));
}

Task<> LoopText::PlayAsync(int loopCount) {
    if (!CanLoop())
        return Done();
    Play(loopCount);
    return _tweener->Wait();
}

Task<> LoopText::PlayAsync(CancellationToken token, int loopCount) {
    if (!CanLoop())
        co_return;
    Play(loopCount);
    const int play = _plays;
    // Cancelling does not throw here, so that `_tweener` can be cleared first. The exception
    // follows at the end.
    co_await _tweener->Wait(token, WhenCanceled::StopQuietly);
    // A newer play may have replaced `_tweener` during the wait, and it must not be cleared by
    // this one.
    if (play == _plays)
        _tweener.reset();
    token.ThrowIfCanceled();
}

Task<> LoopText::PlayAsyncWithDelay(LoopTextCount loopTextCount, LoopTextPauseDuration pauseDuration,
                                    CancellationToken token) {
    // Recorded even if the text fits now, so that `Update` can start the scrolling when the frame
    // becomes narrower.
    if (loopTextCount == LoopTextCount::Infinite)
        _endlessPlay = token;
    if (!CanLoop())
        co_return;
    if (pauseDuration > LoopTextPauseDuration::Zero)
        co_await Delay(int(pauseDuration) / 1000.0, token);
    // Checks `CanLoop` again, because the text may have been changed or played during the pause.
    co_await PlayAsync(token, int(loopTextCount));
}

void LoopText::Update() {
    // Lists and popups are filled before their layout is final.
    if (!_fittedWidth || *_fittedWidth == _container->Size().x)
        return;
    // `Stop` clears the token, so a copy is kept for the restart.
    const auto endlessPlay = _endlessPlay;
    Stop();
    Fit();
    if (endlessPlay && !endlessPlay->IsCanceled())
        PlayAsyncWithDelay(LoopTextCount::Infinite, LoopTextPauseDuration::OneSecond, *endlessPlay).Forget();
}

void LoopText::Stop() {
    _endlessPlay.reset();
    if (auto tweener = std::exchange(_tweener, std::nullopt))
        tweener->Stop();
    // The label may already be gone when this is called from `OnDestroy`.
    if (_text)
        Zarodor::Extensions::SetAnchoredPositionX(_text->rect(), 0);
}

void LoopText::OnDestroy() {
    _needLoop = false; // ends a play that is waiting for its pause to end
    Stop();
}

} // namespace Zav
