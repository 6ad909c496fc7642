/*
 * Shows the whole seconds left until a deadline and publishes once when they run out. `Update`
 * idles until `Initialize` has set the deadline, and then acts only when the second changes, so
 * the alert sounds once per second and not once per frame.
 */
#include "client/live/multi/MultiDeadLineTimer.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundPlayer.h"

COMPONENT(Zav::MultiDeadLineTimer)

namespace Zav {

namespace {

// Rounds up: 0.2 seconds left still count as 1, so 0 appears only when the deadline is reached.
int CountSeconds(DateTime deadline) { return int(std::ceil((deadline - DateTimeHelper::Now()).TotalSeconds())); }

} // namespace

void MultiDeadLineTimer::Initialize(DateTime deadline) {
    _deadline = deadline;
    _timerText->SetText(std::to_string(std::max(CountSeconds(deadline), 0)));
}

void MultiDeadLineTimer::Update() {
    constexpr int AlertSeconds = 5;
    if (!_deadline || _isComplete)
        return;
    const int seconds = CountSeconds(*_deadline);
    if (std::exchange(_shownSeconds, seconds) == seconds)
        return;
    _timerText->SetText(std::to_string(std::max(seconds, 0)));
    // A deadline that has already passed completes on the first update.
    if (seconds < 1) {
        _isComplete = true;
        _onTimerComplete.Publish();
    } else if (seconds <= AlertSeconds)
        SoundPlayer::SE().Play(OutgameSE::CountdownAlart);
}

} // namespace Zav
