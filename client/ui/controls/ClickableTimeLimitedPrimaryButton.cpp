/*
 * Runs a countdown on a button that can be pressed only while time remains. StartTick stores the
 * limit and launches CountDownAsync, which refreshes the label about once a second until the limit
 * has passed, then disables the button and publishes the event. StopTick ends the loop early
 * without an event.
 */
#include "client/ui/controls/ClickableTimeLimitedPrimaryButton.h"

#include "client/api/DateTimeHelper.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::ClickableTimeLimitedPrimaryButton)

namespace Zav {

void ClickableTimeLimitedPrimaryButton::Awake() {
    SingleTouchButton::Awake();
    SetInteractable(_timeLimit.has_value()); // a countdown may have started while the button was hidden
}

void ClickableTimeLimitedPrimaryButton::StartTick(DateTime timeLimit) {
    StopTick();
    if (DateTimeHelper::Now() >= timeLimit)
        return;
    // Must be set before the countdown starts, because the loop dereferences it at once.
    _timeLimit = timeLimit;
    SetInteractable(true);
    CountDownAsync(_cts.Token()).Forget();
}

void ClickableTimeLimitedPrimaryButton::StopTick() {
    _cts.Cancel();
    _timeLimit.reset();
    SetInteractable(false);
}

Task<> ClickableTimeLimitedPrimaryButton::CountDownAsync(CancellationToken token) {
    constexpr double TickSeconds = 1;
    for (DateTime now = DateTimeHelper::Now(); now <= *_timeLimit; now = DateTimeHelper::Now()) {
        ShowRemaining(*_timeLimit - now);
        co_await Delay(TickSeconds, token);
        // StopTick has cleared the limit by then, so a canceled loop must not reach the condition
        // again.
        token.ThrowIfCanceled();
    }
    // Stopping comes before the event, so a subscriber may call StartTick without having its new
    // countdown canceled here.
    StopTick();
    ShowRemaining({});
    _onTimeLimitReached.Publish();
}

void ClickableTimeLimitedPrimaryButton::ShowRemaining(TimeSpan span) {
    _timerLabel->SetText(Format(DefinedGameTextType::ClickableTimeRemain,
                                Format("{0:00}:{1:00}:{2:00}", span.Hours(), span.Minutes(), span.Seconds())));
}

} // namespace Zav
