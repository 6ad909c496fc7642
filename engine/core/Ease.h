#pragma once
#include "engine/core/Enum.h"

namespace engine {

/// How a value moves from its start to its end. The numbers stand in saved and downloaded data.
ENUM(Ease, Unset, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
     InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
     InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce,
     Flash, InFlash, OutFlash, InOutFlash)

/// Progress in time, from 0 to 1, to progress of the value. `Unset` is `OutQuad`.
float Eased(Ease ease, float t);

} // namespace engine
