#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/assetmanagement/bundles/AssetBundleCache.h"

namespace Zarodor::AssetManagement {

/// A bundle's entry in the bundle list.
struct AssetBundleData {
    std::vector<std::string> Assets;       ///< with their extensions
    std::vector<std::string> Dependencies; ///< bundles whose assets are used in this one
    FIELDS(Assets, Dependencies)
};

/// By the name of the bundle.
using AssetBundleList = OrderedMap<std::string, AssetBundleData>;

/// Where an asset is found.
struct IncludedAssetBundle {
    std::string Bundle;
    std::vector<std::string> Dependencies; ///< all direct and indirect dependencies, each once
    std::string Asset;                     ///< its name in the bundle
};

/// Loads assets from downloaded bundles. A path has no extension and may omit folders: it matches the first listed
/// asset that ends with it.
class AssetBundleAssetLoader final : public IAssetLoader {
  public:
    /// Creates the loader that `Instance` returns from now on.
    static std::shared_ptr<AssetBundleAssetLoader> Create(std::shared_ptr<AssetBundleCache> cache);
    static const std::shared_ptr<AssetBundleAssetLoader>& Instance();

    /// Downloads what the asset needs, and loads it. Null when there is no such asset.
    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override;

    /// Reloads the bundle list.
    Task<> UpdateListAsync();
    /// Returns the bundle list, loading it if necessary.
    Task<std::shared_ptr<const AssetBundleList>> GetAssetBundleListAsync();
    /// Releases the list and all bundles.
    void ClearCacheAll();

    // These require the list to be loaded.

    std::optional<IncludedAssetBundle> GetIncludedAssetBundle(const std::string& path) const;
    /// The `RevisionManager` paths to download for an asset. Empty when there is no such asset.
    std::vector<std::string> GetDownloadPaths(const std::string& path) const;

    static std::string ToDownloadPath(const std::string& fileName);

  private:
    explicit AssetBundleAssetLoader(std::shared_ptr<AssetBundleCache> cache) : _cache(std::move(cache)) {}

    Task<std::shared_ptr<AssetBundle>> LoadBundleAsync(std::string name);

    std::shared_ptr<AssetBundleCache> _cache;
    std::shared_ptr<const AssetBundleList> _assetBundleList;
};

} // namespace Zarodor::AssetManagement
