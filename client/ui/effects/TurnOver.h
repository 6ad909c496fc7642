#pragma once
#include "client/Namespace.h"
#include "engine/core/RectTransform.h"
#include "engine/core/Tween.h"

namespace Zav {

/// Turns a card over: narrows the side that is shown and hides it, then widens the other one.
Tween TurnOver(Ptr<RectTransform> shown, Ptr<RectTransform> hidden, float secondsPerHalf);

} // namespace Zav
