/*
 * Shows one message on several labels, each with its own text animation and delay. SetFlavorText
 * gives every line the same text, PlayAsync starts the lines and waits for them all, and OnDisable
 * hides them. PlayAsync activates the labels again, so the view can be replayed.
 */
#include "client/scenes/gacha/performance/stages/GachaAnimationAnniversaryFlavorText.h"

COMPONENT(Zav::GachaAnimationAnniversaryFlavorText)

namespace Zav {

void GachaAnimationAnniversaryFlavorText::FlavorText::Init(std::string text) const {
    _flavor->SetText(std::move(text));
    _textAnimation->SetTotalDuration(TotalDuration);
}

Task<> GachaAnimationAnniversaryFlavorText::FlavorText::PlayAsync(float charDuration, CancellationToken token) const {
    // The lambda captures the line by value, so the suspended task does not refer to the element
    // of _flavors it was started from.
    return engine::Hold([line = *this, charDuration, token](Held) -> Task<> {
        line._flavor->gameObject().SetActive(true);
        line._textAnimation->SetDurationText(charDuration);
        if (line._delay > 0) {
            line._flavor->SetEnabled(false); // hidden until its animation starts
            co_await Delay(line._delay, token);
            line._flavor->SetEnabled(true);
        }
        co_await line._textAnimation->PlayAsync(token);
    });
}

void GachaAnimationAnniversaryFlavorText::FlavorText::Disable() const {
    if (_flavor)
        _flavor->gameObject().SetActive(false);
}

void GachaAnimationAnniversaryFlavorText::SetFlavorText(std::string text) {
    for (const FlavorText& line : _flavors)
        line.Init(text);
}

Task<> GachaAnimationAnniversaryFlavorText::PlayAsync(CancellationToken token) {
    std::vector<Task<>> lines;
    // Calls PlayAsync on every line before awaiting any, so that a line's start does not depend on
    // the end of the one before.
    for (const FlavorText& line : _flavors)
        lines.push_back(line.PlayAsync(_charDuration, token));
    // The try block is inside the loop so that one cancelled line does not skip the waits for the
    // rest. Any other exception leaves the method.
    for (Task<>& line : lines)
        try {
            co_await line;
        } catch (const OperationCanceled&) { // the other lines continue
        }
}

void GachaAnimationAnniversaryFlavorText::OnDisable() {
    for (const FlavorText& line : _flavors)
        line.Disable();
}

} // namespace Zav
