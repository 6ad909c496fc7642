#pragma once
#include "engine/scene/AssetStore.h"
#include "engine/scene/TextAsset.h"
#include "framework/Namespace.h"

namespace Zarodor::AssetManagement {

/// Loads assets by path. Loaders are held by `std::shared_ptr`.
class IAssetLoader : public Retained {
  public:
    /// `LoadAsync<Texture>` returns a `std::shared_ptr<Texture>`, null if missing. `LoadAsync<std::string>` returns any
    /// file's content as a `std::optional<std::string>`.
    template <class T> auto LoadAsync(std::string path) {
        if constexpr (std::is_same_v<T, std::string>)
            return LoadTextAsync(std::move(path));
        else
            return LoadTypedAsync<T>(std::move(path));
    }

    /// Loads a type known only at run time. Text is a `TextAsset`.
    virtual Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) = 0;

  private:
    template <class T> Task<std::shared_ptr<T>> LoadTypedAsync(std::string path) {
        co_return std::dynamic_pointer_cast<T>(
            co_await LoadAssetAsync({&Cast<AssetType>(TypeOf<std::shared_ptr<T>>()), std::move(path)}));
    }
    Task<std::optional<std::string>> LoadTextAsync(std::string path) {
        auto text = co_await LoadTypedAsync<TextAsset>(std::move(path));
        co_return text ? std::optional(text->Text()) : std::nullopt;
    }
};

} // namespace Zarodor::AssetManagement
