#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Slider.h"

namespace Zav {

/// Shows how far something has been played, and lets the player choose another place.
class SeekBar : public Slider {
  public:
    /// While a finger holds it, it stays with the finger.
    void ShowValue(float value) {
        if (!IsHeld())
            SetValueSilently(value);
    }
    /// The player has chosen a value.
    const Event<float>& OnEndDrag() const { return OnRelease(); }
};

} // namespace Zav
