#pragma once
#include "client/Namespace.h"
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zav {

/// Loads files of the game by path, with their extension: from the downloads, where one that is only fetched on demand
/// is fetched now, or else from what comes with the program.
class ZavAssetLoader {
  public:
    /// A texture, a sprite or a text. Null, or no text, when there is no such file.
    template <class T> static auto LoadAsync(std::string path) { return Loader().LoadAsync<T>(std::move(path)); }

    static Zarodor::AssetManagement::IAssetLoader& Loader();
};

} // namespace Zav
