#pragma once
#include "client/Namespace.h"
#include "engine/ui/Cover.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The rectangle of `object` in the coordinates of `viewer`, whose pivot must be its centre.
Rect RectIn(const RectTransform& viewer, const RectTransform& object);

/// Whether the middle of the object is on the screen and within its masks, such as that of a list that scrolls.
bool IsInSight(const GameObject& object);

/// Copies the slanted corners of the button's image to the hole, if it has any.
void CopyShape(const Button& button, CoverHole& hole);

} // namespace Zav
