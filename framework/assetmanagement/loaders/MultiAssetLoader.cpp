/*
 * Asks the loaders in list order and returns the first non-null asset, so an earlier loader hides
 * later ones with the same path.
 */
#include "framework/assetmanagement/loaders/MultiAssetLoader.h"

#include "engine/core/Log.h"

namespace Zarodor::AssetManagement {

Task<std::shared_ptr<Asset>> MultiAssetLoader::LoadAssetAsync(AssetRequest request) {
    for (auto& loader : _loaderList)
        if (auto asset = co_await loader->LoadAssetAsync(request))
            co_return asset;
    Log::Error("MultiAssetLoader:ファイルが見つからない " + request.path);
    co_return nullptr;
}

} // namespace Zarodor::AssetManagement
