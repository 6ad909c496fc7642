#pragma once
#include "client/Namespace.h"
#include "engine/wire/Json.h"
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zav {

/// Loads files of the game by path, with their extension: from the downloads, where one that is only fetched on demand
/// is fetched now, or else from what comes with the program.
class ZavAssetLoader {
  public:
    /// A texture, a sprite or a text. Null, or no text, when there is no such file.
    template <class T> static auto LoadAsync(std::string path) { return Loader().LoadAsync<T>(std::move(path)); }

    /// A record from a text file; none when there is no such file.
    template <class T> static Task<std::optional<T>> LoadJsonAsync(std::string path) {
        const auto text = co_await LoadAsync<std::string>(std::move(path));
        co_return text ? std::optional(FromJson<T>(*text)) : std::nullopt;
    }

    static Zarodor::AssetManagement::IAssetLoader& Loader();
};

} // namespace Zav
