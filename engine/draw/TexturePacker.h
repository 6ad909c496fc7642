#pragma once
#include "engine/draw/Texture.h"

#include <vector>

namespace engine {

/// Puts textures side by side into another one, which becomes as large as that needs and no larger than `largest` on a
/// side. What finds no room becomes smaller, all by the same part. Gives where each lies, from 0 to 1 and from the
/// lower left corner.
std::vector<Rect> PackTextures(const std::vector<std::shared_ptr<Texture>>& sources, Texture& target, int padding,
                               int largest);

} // namespace engine
