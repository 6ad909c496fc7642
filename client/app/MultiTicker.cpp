/*
 * Slides a banner in from one side and out at the other, then destroys it; the square form appears
 * and vanishes without moving.
 */
#include "client/app/MultiTicker.h"

COMPONENT(Zav::MultiTicker)

namespace Zav {

void MultiTicker::SetText(const std::string& newText) { _mainMessage->SetText(newText); }

Task<> MultiTicker::ShowAsync() {
    if (_form == MultiTickerForm::Square) {
        ShowImmediately();
        co_return;
    }
    // The resting place must be read before the banner is moved out. A right arrow starts at -1900
    // and leaves towards 1900; a left arrow does the reverse.
    const Vector3 position = transform().LocalPosition();
    const float side = _form == MultiTickerForm::RightArrow ? -1 : 1;
    transform().SetLocalPosition({side * OutScreenPosition, position.y});
    // Activated only once it is outside, so it does not flash at its resting place.
    ShowImmediately();
    co_await MoveAsync(position.x).Wait();
}

Task<> MultiTicker::HideAsync() {
    if (_form != MultiTickerForm::Square)
        co_await MoveAsync(_form == MultiTickerForm::RightArrow ? OutScreenPosition : -OutScreenPosition).Wait();
    HideImmediately();
}

void MultiTicker::ShowImmediately() { gameObject().SetActive(true); }
void MultiTicker::HideImmediately() { gameObject().Destroy(); }

Tween MultiTicker::MoveAsync(float x) { return LocalMoveToX(transform(), x, 0.3f).SetEase(Ease::InOutCubic); }

} // namespace Zav
