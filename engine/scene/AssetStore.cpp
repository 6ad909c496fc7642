/*
 * Loads assets through a chain of stores: one already in use is shared, one with a file here is
 * read, and the rest are passed to a neighbour or the next store. Loading follows the same steps
 * in both forms, but the asynchronous one reads files in the background, lets simultaneous
 * requests share one load, and preloads what a composite asset needs. The maps have no lock, so
 * only the reading may leave the calling thread.
 */
#include "engine/scene/AssetStore.h"

#include "engine/core/Background.h"
#include "engine/core/Disposable.h"
#include "engine/scene/IndexedAssetFolder.h"
#include "engine/scene/SettingsReader.h"
#include "engine/storage/Folders.h"

namespace engine {
namespace {

std::map<std::type_index, AssetReader>& Readers() { // types register before main
    // Created on first use, so that it exists whichever .cpp file registers first.
    static std::map<std::type_index, AssetReader> readers;
    return readers;
}

const AssetReader* FindReader(const AssetType& type) {
    auto found = Readers().find(type.id);
    return found == Readers().end() ? nullptr : &found->second;
}

/// Whether an asset consists only of its FIELDS, and is read from a file of "name = value".
bool IsSettings(const AssetType& type) {
    const AssetReader* reader = FindReader(type);
    return type.make && type.value().kind == Kind::Record && !(reader && reader->read);
}

std::shared_ptr<AssetStore> builtIn;

} // namespace

bool AssetReader::Register(std::type_index type, AssetReader reader) {
    Readers().emplace(type, std::move(reader));
    return true;
}

AssetStore::AssetStore(std::shared_ptr<const AssetFiles> files, std::shared_ptr<AssetStore> next)
    : _files(std::move(files)), _next(std::move(next)) {}

const std::shared_ptr<AssetStore>& AssetStore::BuiltIn() {
    if (!builtIn)
        builtIn = std::make_shared<AssetStore>(std::make_shared<IndexedAssetFolder>(Folders::BuiltInAssets()));
    return builtIn;
}

void AssetStore::SetBuiltIn(std::shared_ptr<AssetStore> store) { builtIn = std::move(store); }

std::string AssetStore::FindFile(const AssetRequest& request) const {
    static const std::vector<std::string> settings = {"settings"};
    const AssetReader* reader = FindReader(*request.type);
    if (!reader && !IsSettings(*request.type))
        return {};
    // With the extensions png and jpg, "Icon" finds Icon.png, or else Icon.jpg. "Icon.jpg" is
    // first tried as Icon.jpg.png, then names its exact file, and no further extension is tried.
    for (const std::string& extension : reader ? reader->extensions : settings) {
        std::string ending = "." + extension;
        if (request.path.ends_with(ending))
            return _files->Has(request.path) ? request.path : "";
        if (_files->Has(request.path + ending))
            return request.path + ending;
    }
    return {};
}

std::shared_ptr<AssetStore> AssetStore::FindNext(const AssetRequest& request) const {
    // Asks only for a neighbour's own files, so that stores that are neighbours of each other do
    // not search in circles.
    for (auto& neighbour : _neighbours)
        if (auto store = neighbour.lock(); store && !store->FindFile(request).empty())
            return store;
    return _next;
}

std::shared_ptr<Asset> AssetStore::FindLoaded(const AssetRequest& request) const {
    auto found = _loaded.find(request);
    return found == _loaded.end() ? nullptr : found->second.lock();
}

std::shared_ptr<Asset> AssetStore::Keep(const AssetRequest& request, std::shared_ptr<Asset> asset) {
    // A synchronous load may have completed while the same asset was read in the background. Its
    // copy wins, so that everyone shares one.
    if (auto earlier = FindLoaded(request))
        return earlier;
    asset->SetPath(request.path);
    _loaded[request] = asset;
    if (const AssetReader* reader = FindReader(*request.type); reader && reader->isKept)
        _kept.push_back(asset);
    return asset;
}

void AssetStore::Assemble(const AssetRequest& request, Asset& asset) {
    auto* composite = dynamic_cast<CompositeAsset*>(&asset);
    if (!composite)
        return;
    // If A contains B and B contains A, the load of B asks for A while A is still in this set.
    // Without the check the two would load each other endlessly.
    if (!_assembling.insert(request).second)
        throw Error("\"" + request.path + "\" contains itself");
    const Disposing assembled = Disposable([&] { _assembling.erase(request); });
    composite->Assemble(*this);
}

std::shared_ptr<Asset> AssetStore::ReadSettings(const AssetFile& file, const AssetType& type) {
    auto [asset, value] = type.make();
    SettingsReader(*this, file.name)
        .ReadEach(ParseTextTree(file.content, file.name).entries, Cast<RecordType>(type.value()).fields(value));
    return asset;
}

std::shared_ptr<Asset> AssetStore::Load(const AssetRequest& request) {
    if (auto asset = FindLoaded(request))
        return asset;
    std::string name = FindFile(request);
    // Without a file, the defaults come from the last store of the chain, so that the stores
    // before it do not hide a file further on.
    if (IsSettings(*request.type) && (!name.empty() || !_next))
        return Keep(request,
                    name.empty() ? request.type->make().first : ReadSettings(_files->Read(name), *request.type));
    if (name.empty()) {
        auto next = FindNext(request);
        return next ? next->Load(request) : nullptr;
    }
    auto asset = FindReader(*request.type)->read(_files->Read(name));
    // Assembled before it is kept, so that no one is given a half-built asset.
    Assemble(request, *asset);
    return Keep(request, std::move(asset));
}

Task<std::shared_ptr<Asset>> AssetStore::LoadAsync(AssetRequest request) {
    if (auto asset = FindLoaded(request))
        co_return asset;
    if (auto found = _loading.find(request); found != _loading.end()) {
        auto loading = found->second;
        co_return co_await loading->asset;
    }
    std::string name = FindFile(request);
    if (auto next = name.empty() ? FindNext(request) : nullptr)
        co_return co_await next->LoadAsync(std::move(request));
    if (name.empty() || IsSettings(*request.type))
        co_return Load(request);

    auto loading = _loading[request] = std::make_shared<Loading>();
    try {
        // The job holds the files and the reader itself, and does not touch the store from another
        // thread.
        auto asset =
            co_await Background::Run("asset " + name, [files = _files, name, read = FindReader(*request.type)->read] {
                return read(files->Read(name));
            });
        if (auto* composite = dynamic_cast<CompositeAsset*>(asset.get())) {
            // Held until the assembly is over: `_loaded` has only weak pointers, and the preloaded
            // assets could otherwise be gone when it asks for them.
            auto needed = co_await LoadNeeds(request, composite->Needs());
            Assemble(request, *asset);
        }
        asset = Keep(request, std::move(asset));
        // Erased first, so that whoever resumes finds the kept asset and no finished load.
        _loading.erase(request);
        loading->asset.Set(asset);
        co_return asset;
    } catch (...) {
        _loading.erase(request);
        loading->asset.SetError(std::current_exception());
        throw;
    }
}

Task<std::vector<std::shared_ptr<Asset>>> AssetStore::LoadNeeds(AssetRequest owner, std::vector<AssetRequest> needs) {
    std::vector<Task<std::shared_ptr<Asset>>> tasks;
    for (AssetRequest& need : needs) {
        if (Waits(need, owner))
            continue; // a circular dependency, which the assembly reports
        _loading[owner]->needs.insert(need);
        tasks.push_back(
            Hold([store = shared_from_this(), this, need = std::move(need)](Held) -> Task<std::shared_ptr<Asset>> {
                try {
                    co_return co_await LoadAsync(need);
                } catch (const Error&) {
                    co_return nullptr; // the assembly loads it again, and can report where it is referenced
                }
            }));
    }
    return WhenAll(std::move(tasks));
}

// Follows the recorded needs of unfinished loads. If A needs B and B needs C, A waits on C, so C
// must not wait for A. This ends, because `LoadNeeds` adds no need that would close a circle.
bool AssetStore::Waits(const AssetRequest& request, const AssetRequest& on) const {
    if (request == on)
        return true;
    auto found = _loading.find(request);
    return found != _loading.end() && std::any_of(found->second->needs.begin(), found->second->needs.end(),
                                                  [&](const AssetRequest& need) { return Waits(need, on); });
}

} // namespace engine
