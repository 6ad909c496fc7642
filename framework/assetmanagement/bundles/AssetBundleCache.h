#pragma once
#include "engine/scene/AssetBundle.h"
#include "framework/assetmanagement/Cache.h"
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zarodor::AssetManagement {

/// The bundles that are open, by their names, from plain files. What was loaded from one outlives it.
class AssetBundleCache : public Cache<std::shared_ptr<AssetBundle>> {
  public:
    /// Reads the list of bundles.
    virtual std::shared_ptr<IAssetLoader> FileListLoader() const;

  protected:
    /// Null when the file is missing or is no bundle.
    Task<std::shared_ptr<AssetBundle>> LoadAsync(std::string name) override;
};

/// The same for enciphered files. They are never on the disk in plain.
class EncryptedAssetBundleCache : public AssetBundleCache {
  public:
    std::shared_ptr<IAssetLoader> FileListLoader() const override;

  protected:
    Task<std::shared_ptr<AssetBundle>> LoadAsync(std::string name) override;
};

} // namespace Zarodor::AssetManagement
