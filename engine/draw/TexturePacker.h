#pragma once
#include "engine/draw/Texture.h"

#include <vector>

namespace engine {

/// Packs textures into an atlas of at most `largest` pixels a side, shrinking all of them equally if they do not fit.
/// Returns each one's normalized rectangle, from the lower left corner.
std::vector<Rect> PackTextures(const std::vector<std::shared_ptr<Texture>>& sources, Texture& target, int padding,
                               int largest);

} // namespace engine
