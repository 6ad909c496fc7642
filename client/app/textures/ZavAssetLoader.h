#pragma once
#include "client/Namespace.h"
#include "engine/wire/Json.h"
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zav {

/// Loads game files by path with extension: from the downloads, fetching on-demand files as needed, or else from the
/// built-in assets.
class ZavAssetLoader {
  public:
    /// Loads a texture, a sprite or a text. Yields null, or an empty text, when the file does not exist.
    template <class T> static auto LoadAsync(std::string path) { return Loader().LoadAsync<T>(std::move(path)); }

    /// Loads a record from a JSON file; empty when the file does not exist.
    template <class T> static Task<std::optional<T>> LoadJsonAsync(std::string path) {
        const auto text = co_await LoadAsync<std::string>(std::move(path));
        co_return text ? std::optional(FromJson<T>(*text)) : std::nullopt;
    }

    static Zarodor::AssetManagement::IAssetLoader& Loader();
};

} // namespace Zav
