#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Slider.h"

namespace Zav {

/// Shows the playback position, and lets the player select another one.
class SeekBar : public Slider {
  public:
    /// Ignored while the player drags the slider.
    void ShowValue(float value) {
        if (!IsHeld())
            SetValueSilently(value);
    }
    /// Fires when the player has selected a value.
    const Event<float>& OnEndDrag() const { return OnRelease(); }
};

} // namespace Zav
