/*
 * Opens asset bundles by name from the configured bundle folder, either straight from disk or from
 * decrypted content held in memory. Both LoadAsync methods pass the opening through NullIfDamaged,
 * which turns an Error into a null bundle and a damage report.
 */
#include "framework/assetmanagement/bundles/AssetBundleCache.h"

#include "engine/core/Log.h"
#include "framework/Config.h"
#include "framework/assetmanagement/DamagedFiles.h"
#include "framework/assetmanagement/loaders/EncryptedFileAssetLoader.h"
#include "framework/assetmanagement/loaders/FileAssetLoader.h"

namespace Zarodor::AssetManagement {
namespace {

Task<std::shared_ptr<AssetBundle>> NullIfDamaged(Task<std::shared_ptr<AssetBundle>> open, std::string file) {
    try {
        co_return co_await open;
    } catch (const Error& error) {
        Log::Error(error.what());
        ReportDamagedFile(std::move(file));
        co_return nullptr;
    }
}

} // namespace

std::shared_ptr<IAssetLoader> AssetBundleCache::FileListLoader() const { return std::make_shared<FileAssetLoader>(""); }

Task<std::shared_ptr<AssetBundle>> AssetBundleCache::LoadAsync(std::string name) {
    const std::string file = Config::Instance().AssetBundlesPath() + name;
    return NullIfDamaged(AssetBundle::OpenAsync(file), file);
}

// LoadAsync below reads the bundles through this loader too, so it decides how they are decrypted.
std::shared_ptr<IAssetLoader> EncryptedAssetBundleCache::FileListLoader() const {
    return std::make_shared<EncryptedFileAssetLoader>("");
}

Task<std::shared_ptr<AssetBundle>> EncryptedAssetBundleCache::LoadAsync(std::string name) {
    // This read is outside NullIfDamaged, so a failed decryption leaves as an exception and only a
    // missing file gives null here.
    auto content =
        co_await FileListLoader()->LoadAsync<std::string>("file://" + Config::Instance().AssetBundlesPath() + name);
    if (!content)
        co_return nullptr;
    // Built before `name` is moved away.
    const std::string file = Config::Instance().AssetBundlesPath() + name + ".enc";
    co_return co_await NullIfDamaged(AssetBundle::OpenAsync(std::move(*content), std::move(name)), file);
}

} // namespace Zarodor::AssetManagement
