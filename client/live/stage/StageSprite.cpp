#include "client/live/stage/StageSprite.h"

#include "client/app/textures/TextureExtensions.h"
#include "engine/core/Log.h"

namespace Zav {

Task<std::shared_ptr<Sprite>> LoadStageSpriteAsync(Task<std::shared_ptr<Texture>> load) {
    std::shared_ptr<Sprite> sprite;
    try {
        if (const auto texture = co_await std::move(load))
            sprite = std::make_shared<Sprite>(texture);
    } catch (const OperationCanceled&) {
        throw;
    } catch (const Error& error) {
        Log::Warning(error.what());
    }
    PrepareForDrawing(sprite);
    co_return sprite;
}

} // namespace Zav
