/*
 * Asks the built-in store for the path without its extension, so "ui/icon.png" is requested as
 * "ui/icon"; a path without one passes unchanged.
 */
#include "framework/assetmanagement/loaders/ResourcesAssetLoader.h"

#include "engine/core/Text.h"

namespace Zarodor::AssetManagement {

Task<std::shared_ptr<Asset>> ResourcesAssetLoader::LoadAssetAsync(AssetRequest request) {
    const std::string extension = std::filesystem::path(request.path).extension();
    if (!extension.empty())
        request.path = Replace(request.path, extension, "");
    return AssetStore::BuiltIn()->LoadAsync(std::move(request));
}

} // namespace Zarodor::AssetManagement
