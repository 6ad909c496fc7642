#pragma once
#include "client/ui/controls/SingleTouchButton.h"
#include "engine/core/DateTime.h"
#include "engine/ui/Label.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// A button that can be pressed until a given time, with a countdown.
class ClickableTimeLimitedPrimaryButton : public SingleTouchButton {
  public:
    /// Replaces a running countdown. If the limit has passed, the button stays disabled and no event fires.
    void StartTick(DateTime timeLimit);
    /// Disables the button. The label keeps its text.
    void StopTick();
    const Stream<Unit>& OnTimeLimitReached() const { return _onTimeLimitReached; }

    void Awake() override;

    MORE_FIELDS(SingleTouchButton, _timerLabel)

  private:
    Task<> CountDownAsync(CancellationToken token);
    void ShowRemaining(TimeSpan span);

    Ptr<Label> _timerLabel;
    std::optional<DateTime> _timeLimit; ///< empty while idle
    Zarodor::AutoCancellationTokenSource _cts{*this};
    Subject<> _onTimeLimitReached;
};

} // namespace Zav
