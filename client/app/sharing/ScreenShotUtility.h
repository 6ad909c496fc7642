#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "engine/draw/Texture.h"

#include <filesystem>

namespace Zav {

/// Takes screenshots.
struct ScreenShotUtility {
    /// Captures the next frame.
    static Task<std::shared_ptr<Texture>> CaptureAsTextureAsync();
    /// Saves a screenshot without tap effects. The next one overwrites the file.
    static Task<std::filesystem::path> CaptureAsync();
};

} // namespace Zav
