/*
 * Finds the bundle that contains an asset, downloads it with its dependencies and loads the asset
 * from it. `LoadAssetAsync` obtains the bundle list, searches it with `FindAsset`, and gets each
 * bundle through `LoadBundleAsync`, which asks `RevisionManager` for the file and then the cache
 * for the bundle. The list is read on first need and kept until `ClearCacheAll`; the synchronous
 * queries only search it.
 */
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"

#include "engine/device/ApplicationEvents.h"
#include "engine/wire/Compression.h"
#include "engine/wire/MessagePack.h"
#include "framework/Config.h"
#include "framework/assetmanagement/DamagedFiles.h"
#include "framework/assetmanagement/KeyNotFoundException.h"
#include "framework/assetmanagement/RevisionManager.h"

namespace Zarodor::AssetManagement {
namespace {

std::shared_ptr<AssetBundleAssetLoader> instance;

constexpr const char* ListFile = "files.msgpack";
constexpr const char* FolderInBundles = "Assets/AssetBundles/";

/// Whether the asset's name, without its extension, ends with the path.
bool Matches(std::string_view asset, std::string_view path) {
    // "Ui/Icon.prefab" matches "Icon" and "Ui/Icon". The comparison is by characters, so
    // "BigIcon.prefab" matches "Icon" as well. A name without a dot matches nothing.
    const size_t dot = asset.rfind('.');
    return dot != asset.npos && asset.substr(0, dot).ends_with(path);
}

/// Adds a bundle's dependencies, each followed by its own.
void AddDependencies(const AssetBundleList& list, const std::string& bundle, std::vector<std::string>& found) {
    // Every dependency needs its own entry in the list, even if it depends on nothing; otherwise
    // the search throws.
    auto data = list.find(bundle);
    if (data == list.end())
        throw KeyNotFoundException("AssetBundleList", bundle);
    for (const std::string& name : data->second.Dependencies)
        if (std::find(found.begin(), found.end(), name) == found.end()) {
            // Added before descending, so bundles that depend on each other end the recursion
            // instead of repeating it.
            found.push_back(name);
            AddDependencies(list, name, found);
        }
}

std::optional<IncludedAssetBundle> FindAsset(const AssetBundleList& list, const std::string& path) {
    for (const auto& [bundle, data] : list)
        for (const std::string& asset : data.Assets)
            if (Matches(asset, path)) {
                // Holds copies, so the result stays valid after the list is released.
                IncludedAssetBundle found{bundle, {}, asset};
                AddDependencies(list, bundle, found.Dependencies);
                return found;
            }
    return std::nullopt;
}

Task<std::shared_ptr<const AssetBundleList>> ReadListAsync(std::shared_ptr<IAssetLoader> loader) {
    const std::string file = Config::Instance().AssetBundlesPath() + ListFile;
    const auto content = co_await loader->LoadAsync<std::string>("file://" + file);
    if (!content)
        throw Error("the list of asset bundles is missing: " + file);
    // Only the decoding is wrapped, so a missing list is an ordinary error and not a damaged file.
    co_return ReadOrReportDamage(file, [&] {
        return std::make_shared<const AssetBundleList>(FromMessagePack<AssetBundleList>(DecompressMessage(*content)));
    });
}

} // namespace

std::shared_ptr<AssetBundleAssetLoader> AssetBundleAssetLoader::Create(std::shared_ptr<AssetBundleCache> cache) {
    // Assets must be released before the engine shuts down.
    ApplicationEvents::Quitting().Subscribe([] { instance = nullptr; });
    instance.reset(new AssetBundleAssetLoader(std::move(cache)));
    return instance;
}

const std::shared_ptr<AssetBundleAssetLoader>& AssetBundleAssetLoader::Instance() {
    if (!instance)
        throw Error("an asset bundle is requested before there is a loader for them");
    return instance;
}

Task<std::shared_ptr<Asset>> AssetBundleAssetLoader::LoadAssetAsync(AssetRequest request) {
    // This shared copy keeps the list alive if `ClearCacheAll` runs during the waits below.
    auto list = co_await GetAssetBundleListAsync();
    auto place = FindAsset(*list, request.path);
    if (!place)
        co_return nullptr;
    // All dependency loads are collected and awaited together; the asset's own bundle follows once
    // they are done.
    std::vector<Task<std::shared_ptr<AssetBundle>>> loads;
    for (const std::string& name : place->Dependencies)
        loads.push_back(LoadBundleAsync(name));
    auto dependencies = co_await WhenAll(std::move(loads)); // held until the asset is loaded
    auto bundle = co_await LoadBundleAsync(place->Bundle);
    if (!bundle)
        co_return nullptr;
    bundle->SetNeighbours({dependencies.begin(), dependencies.end()});
    // The path by which other assets refer to it, so that all of them share one instance.
    request.path = FolderInBundles + place->Asset.substr(0, place->Asset.rfind('.'));
    // `Matches` accepts only names with a dot, so there was an extension to cut: "Ui/Icon.prefab"
    // is requested as "Assets/AssetBundles/Ui/Icon".
    co_return co_await bundle->LoadAsync(std::move(request));
}

Task<std::shared_ptr<AssetBundle>> AssetBundleAssetLoader::LoadBundleAsync(std::string name) {
    // If the download fails, the existing file is used.
    co_await RevisionManager::Instance().DownloadAsync(ToDownloadPath(name));
    co_return co_await _cache->GetOrLoadAsync(std::move(name));
}

Task<> AssetBundleAssetLoader::UpdateListAsync() {
    co_await RevisionManager::Instance().DownloadAsync(ToDownloadPath(ListFile));
    // Assigned only after a successful read, so a failed reload leaves the previous list in use.
    _assetBundleList =
        co_await RetryIfDamagedAsync([cache = _cache] { return ReadListAsync(cache->FileListLoader()); });
}

Task<std::shared_ptr<const AssetBundleList>> AssetBundleAssetLoader::GetAssetBundleListAsync() {
    // Each pass either stores a list or throws, so a failure ends the loop.
    while (!_assetBundleList) // `ClearCacheAll` may release the list as soon as it is loaded
        co_await UpdateListAsync();
    co_return _assetBundleList;
}

void AssetBundleAssetLoader::ClearCacheAll() {
    _assetBundleList = nullptr;
    _cache->ClearAll();
}

std::optional<IncludedAssetBundle> AssetBundleAssetLoader::GetIncludedAssetBundle(const std::string& path) const {
    // This method cannot wait for a download, so it throws where `LoadAssetAsync` would fetch the
    // list.
    if (!_assetBundleList)
        throw Error("the list of asset bundles is searched for \"" + path + "\" before it was read");
    return FindAsset(*_assetBundleList, path);
}

std::vector<std::string> AssetBundleAssetLoader::GetDownloadPaths(const std::string& path) const {
    std::vector<std::string> paths;
    auto place = GetIncludedAssetBundle(path);
    if (!place)
        return paths;
    // Dependencies come first and the asset's own bundle last, the order in which `LoadAssetAsync`
    // needs them.
    for (const std::string& name : place->Dependencies)
        paths.push_back(ToDownloadPath(name));
    paths.push_back(ToDownloadPath(place->Bundle));
    return paths;
}

std::string AssetBundleAssetLoader::ToDownloadPath(const std::string& fileName) {
    // The result serves as a key in the server's list, so its separators and the platform folder
    // must match the listed paths exactly.
    return Config::Instance().AssetBundlesDirectory + '/' + OperatingSystem::Name + '/' + fileName;
}

} // namespace Zarodor::AssetManagement
