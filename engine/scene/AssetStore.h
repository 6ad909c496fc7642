#pragma once
#include "engine/core/ComponentClass.h"
#include "engine/core/Task.h"
#include "engine/scene/AssetFiles.h"

#include <map>
#include <set>
#include <typeindex>

namespace engine {

/// An asset by its type and its path.
struct AssetRequest {
    const AssetType* type;
    std::string path;
    auto operator<=>(const AssetRequest&) const = default;
};

class AssetStore;

/// An asset that is assembled from others, such as a template.
class CompositeAsset : public Asset {
  public:
    /// The dependencies to preload in parallel, off the main thread.
    virtual std::vector<AssetRequest> Needs() const { return {}; }
    /// Runs once, on the main thread, before the asset is returned to any caller.
    virtual void Assemble(AssetStore& store) = 0;
};

/// Loads assets by path and type, and shares each while it is in use.
///
/// A path has no extension ("Popup/Popup"), because the type determines it; a path with one names that exact file. A
/// missing asset is null; a damaged one throws an error that names file and position. A settings class (an asset that
/// consists only of its FIELDS) has its defaults when there is no file.
class AssetStore : public Retained {
  public:
    /// Assets missing from these files are looked up in `next`.
    explicit AssetStore(std::shared_ptr<const AssetFiles> files, std::shared_ptr<AssetStore> next = nullptr);

    /// These stores are searched before `next`, while they are alive.
    void SetNeighbours(std::vector<std::weak_ptr<AssetStore>> neighbours) { _neighbours = std::move(neighbours); }

    /// The assets shipped with the program.
    static const std::shared_ptr<AssetStore>& BuiltIn();
    /// Replaces the built-in store, for tests. Null releases it, as at the end of the program.
    static void SetBuiltIn(std::shared_ptr<AssetStore> store);

    template <class T> Task<std::shared_ptr<T>> LoadAsync(std::string path) {
        co_return std::dynamic_pointer_cast<T>(co_await LoadAsync(Request<T>(std::move(path))));
    }
    /// Loads synchronously; for small files.
    template <class T> std::shared_ptr<T> Load(std::string path) {
        return std::dynamic_pointer_cast<T>(Load(Request<T>(std::move(path))));
    }

    Task<std::shared_ptr<Asset>> LoadAsync(AssetRequest request);
    std::shared_ptr<Asset> Load(const AssetRequest& request);

  private:
    struct Loading {
        Completion<std::shared_ptr<Asset>> asset;
        std::set<AssetRequest> needs;
    };

    template <class T> static AssetRequest Request(std::string path) {
        return {&Cast<AssetType>(TypeOf<std::shared_ptr<T>>()), std::move(path)};
    }

    /// The file's name; empty when there is none.
    std::string FindFile(const AssetRequest& request) const;
    /// The store to ask for an asset that is not here; or null.
    std::shared_ptr<AssetStore> FindNext(const AssetRequest& request) const;
    std::shared_ptr<Asset> FindLoaded(const AssetRequest& request) const;
    std::shared_ptr<Asset> Keep(const AssetRequest& request, std::shared_ptr<Asset> asset);
    Task<std::vector<std::shared_ptr<Asset>>> LoadNeeds(AssetRequest owner, std::vector<AssetRequest> needs);
    bool Waits(const AssetRequest& request, const AssetRequest& on) const;
    void Assemble(const AssetRequest& request, Asset& asset);
    std::shared_ptr<Asset> ReadSettings(const AssetFile& file, const AssetType& type);

    std::shared_ptr<const AssetFiles> _files;
    std::shared_ptr<AssetStore> _next;
    std::vector<std::weak_ptr<AssetStore>> _neighbours;
    std::map<AssetRequest, std::weak_ptr<Asset>> _loaded;
    std::vector<std::shared_ptr<Asset>> _kept;
    std::map<AssetRequest, std::shared_ptr<Loading>> _loading;
    std::set<AssetRequest> _assembling;
};

/// How assets of one type are read from files.
struct AssetReader {
    std::vector<std::string> extensions;                   ///< the first is preferred
    std::shared_ptr<Asset> (*read)(const AssetFile& file); ///< runs on any thread; null for a settings class
    bool isKept = false; ///< stays loaded when unused; for small, frequently used assets

    static bool Register(std::type_index type, AssetReader reader);
};

} // namespace engine

/// Registers how assets of a type are read, once, at global scope of a .cpp file:
/// `ASSET(engine::Texture, {{"png", "jpg"}, ReadTexture})`.
#define ASSET(T, ...)                                                                                                  \
    [[maybe_unused]] static const bool ENGINE_JOIN(assetRegistered, __COUNTER__) =                                     \
        ::engine::AssetReader::Register(typeid(std::shared_ptr<T>), __VA_ARGS__);
