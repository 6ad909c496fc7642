#pragma once
#include "client/Namespace.h"
#include "engine/ui/Cover.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The rectangle of `object` in the coordinates of `viewer`, whose pivot must be its centre.
Rect RectIn(const RectTransform& viewer, const RectTransform& object);

/// Copies the slanted corners of the button's image to the hole, if it has any.
void CopyShape(const Button& button, CoverHole& hole);

} // namespace Zav
