#pragma once
#include "engine/core/Enum.h"

namespace engine {

/// Easing curves. The numeric values are stored in saved and downloaded data.
ENUM(Ease, Unset, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
     InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
     InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce,
     Flash, InFlash, OutFlash, InOutFlash)

/// Maps time progress (0 to 1) to value progress. `Unset` means `OutQuad`.
float Eased(Ease ease, float t);

} // namespace engine
