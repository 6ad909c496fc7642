#pragma once

namespace engine {

/// A component beside a `Toggle` that shows whether it is on.
class ToggleFace {
  public:
    virtual ~ToggleFace() = default;
    /// Called after every change, also after a silent one.
    virtual void Show(bool isOn) = 0;
};

} // namespace engine
