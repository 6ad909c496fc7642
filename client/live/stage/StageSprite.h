#pragma once
#include "client/Namespace.h"
#include "engine/draw/Sprite.h"

namespace Zav {

/// Makes a sprite of a picture and uploads it to the GPU, so that no frame of the song is late. Yields null if it
/// cannot be loaded; the song is then played without it.
Task<std::shared_ptr<Sprite>> LoadStageSpriteAsync(Task<std::shared_ptr<Texture>> load);

} // namespace Zav
