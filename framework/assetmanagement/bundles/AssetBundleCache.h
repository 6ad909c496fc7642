#pragma once
#include "engine/scene/AssetBundle.h"
#include "framework/assetmanagement/Cache.h"
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zarodor::AssetManagement {

/// A cache of open bundles by name, read from unencrypted files. Loaded assets outlive their bundle.
class AssetBundleCache : public Cache<std::shared_ptr<AssetBundle>> {
  public:
    /// Reads the list of bundles.
    virtual std::shared_ptr<IAssetLoader> FileListLoader() const;

  protected:
    /// Null when the file is missing or is no bundle.
    Task<std::shared_ptr<AssetBundle>> LoadAsync(std::string name) override;
};

/// A bundle cache for encrypted files, which are never written to disk decrypted.
class EncryptedAssetBundleCache : public AssetBundleCache {
  public:
    std::shared_ptr<IAssetLoader> FileListLoader() const override;

  protected:
    Task<std::shared_ptr<AssetBundle>> LoadAsync(std::string name) override;
};

} // namespace Zarodor::AssetManagement
