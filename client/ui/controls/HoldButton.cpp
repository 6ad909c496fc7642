/*
 * Tells a tap from a long press by a state that begins at pointer down and advances in `Update`. A
 * release before the hold has fired counts as a tap, and only then does the click reach the base
 * class. Leaving or disabling the button ends the press.
 */
#include "client/ui/controls/HoldButton.h"

#include "engine/core/Time.h"

COMPONENT(Zav::HoldButton)

namespace Zav {

void HoldButton::PointerDown(const PointerEvent& event) {
    SingleTouchButton::PointerDown(event);
    _pressStartTime = Time::Now();
    _nextHoldingTime.reset();
    _state = State::Holding;
}

void HoldButton::PointerUp(const PointerEvent& event) {
    SingleTouchButton::PointerUp(event);
    _releasedAsTap = std::exchange(_state, State::None) == State::Holding;
}

void HoldButton::PointerClick(const PointerEvent& event) {
    // Relies on the pointer up event arriving before the click.
    if (std::exchange(_releasedAsTap, false))
        SingleTouchButton::PointerClick(event);
}

void HoldButton::PointerExit(const PointerEvent& event) {
    SingleTouchButton::PointerExit(event);
    _state = State::None;
}

void HoldButton::OnDisable() {
    SingleTouchButton::OnDisable();
    _state = State::None;
}

void HoldButton::Update() {
    if (_state == State::None || !CanReact())
        return;
    const double now = Time::Now(), held = now - _pressStartTime;
    if (_state == State::Holding && held > _waitSeconds) {
        _state = State::HoldInvoked;
        _onHold.Publish();
    }
    // The state is tested again because a listener of `_onHold` may have disabled the button.
    if (_state != State::None && (!_nextHoldingTime || now > *_nextHoldingTime)) {
        // With a wait of 0.5 seconds, the next repeat follows after 0.5 seconds at the start of a
        // press, but after 0.25 seconds once it has been held for one second.
        const bool isFirst = !std::exchange(_nextHoldingTime, now + _waitSeconds / (1 + held));
        _onHoldAccelerate.Publish(isFirst);
    }
}

} // namespace Zav
