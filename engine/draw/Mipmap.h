#pragma once
#include "engine/draw/Bitmap.h"

namespace engine {

/// Halves the width and height (rounded down, at least 1), as a GPU would.
Bitmap NextMipmap(const Bitmap& picture);

} // namespace engine
