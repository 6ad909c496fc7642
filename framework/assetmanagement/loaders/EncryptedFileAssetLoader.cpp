/*
 * Reads encrypted files by adding ".enc" to the address and handing the decrypter to
 * LoadFileAsync. The download variant fetches the file first and then takes the same path.
 */
#include "framework/assetmanagement/loaders/EncryptedFileAssetLoader.h"

#include "engine/core/Log.h"
#include "framework/ApplicationPathType.h"
#include "framework/assetmanagement/AssetDecrypter.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/assetmanagement/loaders/FileContent.h"

namespace Zarodor::AssetManagement {

Task<std::shared_ptr<Asset>> EncryptedFileAssetLoader::LoadAssetAsync(AssetRequest request) {
    // Only the address gets the suffix: "a.json" is read from "a.json.enc", while request.path
    // still ends in ".json" for the text check in LoadFileAsync.
    std::string address = _basePath + request.path + ".enc";
    return LoadFileAsync(std::move(address), std::move(request), &AssetDecrypter::Decrypt);
}

DownloadInterceptEncryptedPersistentFileAssetLoader::DownloadInterceptEncryptedPersistentFileAssetLoader(
    std::string basePath)
    : EncryptedFileAssetLoader("file://" + Extensions::ToPath(ApplicationPathType::PersistentData) + "/" + basePath),
      _basePath(std::move(basePath)) {}

Task<std::shared_ptr<Asset>> DownloadInterceptEncryptedPersistentFileAssetLoader::LoadAssetAsync(AssetRequest request) {
    const std::string fileName = _basePath + request.path;
    if (!co_await RevisionManager::Instance().DownloadAsync(fileName)) {
        Log::Info("ダウンロード失敗 " + fileName);
        co_return nullptr;
    }
    co_return co_await EncryptedFileAssetLoader::LoadAssetAsync(std::move(request));
}

} // namespace Zarodor::AssetManagement
