#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "engine/draw/Texture.h"

#include <filesystem>

namespace Zav {

/// Takes screenshots.
struct ScreenShotUtility {
    /// Of the next frame.
    static Task<std::shared_ptr<Texture>> CaptureAsTextureAsync();
    /// Writes a screenshot without tap effects to a file, which the next one overwrites.
    static Task<std::filesystem::path> CaptureAsync();
};

} // namespace Zav
