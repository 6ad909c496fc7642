#pragma once
#include "engine/draw/Bitmap.h"

namespace engine {

/// The picture at half its width and height, rounded down but at least 1, as a graphics card would make it.
Bitmap NextMipmap(const Bitmap& picture);

} // namespace engine
