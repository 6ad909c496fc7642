/*
 * Waits for the picture, wraps it in a sprite and prepares that for drawing; a failed load leaves
 * the sprite null.
 */
#include "client/live/stage/StageSprite.h"

#include "client/app/OrGoWithout.h"
#include "client/app/textures/TextureExtensions.h"

namespace Zav {

Task<std::shared_ptr<Sprite>> LoadStageSpriteAsync(Task<std::shared_ptr<Texture>> load) {
    const auto texture = co_await OrGoWithoutAsync(std::move(load), "a picture of the stage");
    const auto sprite = texture ? std::make_shared<Sprite>(texture) : nullptr;
    PrepareForDrawing(sprite);
    co_return sprite;
}

} // namespace Zav
