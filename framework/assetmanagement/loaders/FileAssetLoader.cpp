/*
 * Loads plain files by joining base path and request path and passing the address to LoadFileAsync
 * without a decrypter.
 */
#include "framework/assetmanagement/loaders/FileAssetLoader.h"

#include "framework/ApplicationPathType.h"
#include "framework/assetmanagement/loaders/FileContent.h"

namespace Zarodor::AssetManagement {

Task<std::shared_ptr<Asset>> FileAssetLoader::LoadAssetAsync(AssetRequest request) {
    // Needs its own statement, because the request is moved in the call below.
    std::string address = _basePath + request.path;
    return LoadFileAsync(std::move(address), std::move(request));
}

StreamingAssetsAssetLoader::StreamingAssetsAssetLoader()
    : FileAssetLoader("file://" + Extensions::ToPath(ApplicationPathType::StreamingAssets) + "/") {}

} // namespace Zarodor::AssetManagement
