#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/assetmanagement/bundles/AssetBundleCache.h"

namespace Zarodor::AssetManagement {

/// What the list of bundles says about one of them.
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
    std::vector<std::string> Dependencies; ///< all that the bundle needs, directly or not, each once
    std::string Asset;                     ///< its name in the bundle
};

/// Loads assets from the bundles that the server hands out. A path has no extension and needs no folders: the first
/// asset of the list that ends so is meant.
class AssetBundleAssetLoader final : public IAssetLoader {
  public:
    /// Makes the loader that `Instance` gives from now on.
    static std::shared_ptr<AssetBundleAssetLoader> Create(std::shared_ptr<AssetBundleCache> cache);
    static const std::shared_ptr<AssetBundleAssetLoader>& Instance();

    /// Downloads what the asset needs, and loads it. Null when there is no such asset.
    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override;

    /// Reads the present list.
    Task<> UpdateListAsync();
    /// The list, which is read if it is not here.
    Task<std::shared_ptr<const AssetBundleList>> GetAssetBundleListAsync();
    /// Forgets the list and all bundles.
    void ClearCacheAll();

    // These need the list.

    std::optional<IncludedAssetBundle> GetIncludedAssetBundle(const std::string& path) const;
    /// What has to be downloaded for an asset, by the names that the `RevisionManager` knows. Empty when there is no
    /// such asset.
    std::vector<std::string> GetDownloadPaths(const std::string& path) const;

    static std::string ToDownloadPath(const std::string& fileName);

  private:
    explicit AssetBundleAssetLoader(std::shared_ptr<AssetBundleCache> cache) : _cache(std::move(cache)) {}

    Task<std::shared_ptr<AssetBundle>> LoadBundleAsync(std::string name);

    std::shared_ptr<AssetBundleCache> _cache;
    std::shared_ptr<const AssetBundleList> _assetBundleList;
};

} // namespace Zarodor::AssetManagement
