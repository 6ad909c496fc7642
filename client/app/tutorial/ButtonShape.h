#pragma once
#include "client/Namespace.h"
#include "engine/ui/Cover.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The rectangle that an object covers, in the coordinates of another one whose pivot is in its middle.
Rect RectIn(const RectTransform& viewer, const RectTransform& object);

/// Gives a hole the slanted corners of a button's image, if it has such an image.
void CopyShape(const Button& button, CoverHole& hole);

} // namespace Zav
