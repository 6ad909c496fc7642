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

/// An asset that is put together from others, such as a template.
class CompositeAsset : public Asset {
  public:
    /// Others that are worth loading ahead, side by side and off the main thread.
    virtual std::vector<AssetRequest> Needs() const { return {}; }
    /// Runs once, on the main thread, before anybody gets the asset.
    virtual void Assemble(AssetStore& store) = 0;
};

/// Assets by path and type, each loaded once while somebody holds it.
///
/// A path has no extension ("Popup/Popup"): the type says which files it is made from. One with an extension names that
/// very file. What is missing is null; what is damaged raises an error that names file and place. A class of settings
/// (an asset that is no more than its FIELDS) needs no file: without one it has its defaults.
class AssetStore : public Retained {
  public:
    /// What is not among these files is looked for in `next`.
    explicit AssetStore(std::shared_ptr<const AssetFiles> files, std::shared_ptr<AssetStore> next = nullptr);

    /// Looks in these before it looks in `next`, while somebody holds them.
    void SetNeighbours(std::vector<std::weak_ptr<AssetStore>> neighbours) { _neighbours = std::move(neighbours); }

    /// What comes with the program.
    static const std::shared_ptr<AssetStore>& BuiltIn();
    /// Takes their place, for tests. Null lets go of them all, as the end of the program does.
    static void SetBuiltIn(std::shared_ptr<AssetStore> store);

    template <class T> Task<std::shared_ptr<T>> LoadAsync(std::string path) {
        co_return std::dynamic_pointer_cast<T>(co_await LoadAsync(Request<T>(std::move(path))));
    }
    /// At once, on this thread: for small files.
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
    /// Who may have what is not here; or null.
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

/// How the assets of one type come out of their files.
struct AssetReader {
    std::vector<std::string> extensions;                   ///< the first is preferred
    std::shared_ptr<Asset> (*read)(const AssetFile& file); ///< runs on any thread; null for a settings class
    bool isKept = false; ///< stays loaded when nobody holds it: what is small and asked for again and again

    static bool Register(std::type_index type, AssetReader reader);
};

} // namespace engine

/// Registers how assets of a type are read, once, at global scope of a .cpp file:
/// `ASSET(engine::Texture, {{"png", "jpg"}, ReadTexture})`.
#define ASSET(T, ...)                                                                                                  \
    [[maybe_unused]] static const bool ENGINE_JOIN(assetRegistered, __COUNTER__) =                                     \
        ::engine::AssetReader::Register(typeid(std::shared_ptr<T>), __VA_ARGS__);
