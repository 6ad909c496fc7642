#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Counts down the seconds to the deadline of a choice.
class MultiDeadLineTimer : public Component {
  public:
    /// By the server's clock.
    void Initialize(DateTime deadline);
    /// Fires once.
    const Stream<>& OnTimerComplete() const { return _onTimerComplete; }
    bool IsComplete() const { return _isComplete; }

    void Update() override;

    FIELDS(_timerText)

  private:
    Ptr<Label> _timerText;
    std::optional<DateTime> _deadline;
    int _shownSeconds = INT_MAX;
    bool _isComplete = false;
    Subject<> _onTimerComplete;
};

} // namespace Zav
