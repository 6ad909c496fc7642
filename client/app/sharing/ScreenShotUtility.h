#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "engine/draw/Texture.h"

#include <filesystem>

namespace Zav {

/// Pictures of what the player sees.
struct ScreenShotUtility {
    /// Of the next frame.
    static Task<std::shared_ptr<Texture>> CaptureAsTextureAsync();
    /// A file, without the sparks under the player's fingers. The next one takes its place.
    static Task<std::filesystem::path> CaptureAsync();
};

} // namespace Zav
