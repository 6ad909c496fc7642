#pragma once
#include "client/ui/controls/SingleTouchButton.h"

namespace Zav {

/// A button that also detects a long press, and repeats while it is held. A long press is not a click.
class HoldButton : public SingleTouchButton {
  public:
    NESTED_ENUM(State, None, Holding, HoldInvoked)

    /// Fires once per press, after `_waitSeconds`.
    const Event<>& OnHold() const { return _onHold; }
    /// Fires at once, then at decreasing intervals while the button is held. The value is true the first time.
    const Event<bool>& OnHoldAccelerate() const { return _onHoldAccelerate; }

    void Update() override;
    void OnDisable() override;

    MORE_FIELDS(SingleTouchButton, _waitSeconds)

  protected:
    void PointerDown(const PointerEvent& event) override;
    void PointerClick(const PointerEvent& event) override;
    void PointerExit(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;

  private:
    float _waitSeconds = 0.5f;
    Event<> _onHold{*this};
    Event<bool> _onHoldAccelerate{*this};
    double _pressStartTime = 0;
    std::optional<double> _nextHoldingTime; ///< empty before the first repeat
    State _state = State::None;
    bool _releasedAsTap = false;
};

} // namespace Zav
