/*
 * Builds one shared loader on first use and hands out that same instance on later calls. It is
 * given two sources in a fixed order, the downloaded files and then the built-in assets.
 */
#include "client/app/textures/ZavAssetLoader.h"

#include "framework/assetmanagement/loaders/EncryptedFileAssetLoader.h"
#include "framework/assetmanagement/loaders/FileAssetLoader.h"
#include "framework/assetmanagement/loaders/MultiAssetLoader.h"

namespace Zav {

using namespace Zarodor::AssetManagement;

IAssetLoader& ZavAssetLoader::Loader() {
    static const auto loader = std::make_shared<MultiAssetLoader>(std::vector<std::shared_ptr<IAssetLoader>>{
        std::make_shared<DownloadInterceptEncryptedPersistentFileAssetLoader>(""),
        std::make_shared<StreamingAssetsAssetLoader>()});
    return *loader;
}

} // namespace Zav
