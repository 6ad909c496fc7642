#pragma once
#include "client/Namespace.h"
#include "engine/scene/AssetStore.h"

namespace Zav {

/// Loads by path, with its extension: what was downloaded, or else what comes with the program.
class ZavAssetLoader {
  public:
    /// Null when there is no such file.
    template <class T> static Task<std::shared_ptr<T>> LoadAsync(std::string path) {
        return AssetStore::BuiltIn()->LoadAsync<T>(std::move(path));
    }
};

} // namespace Zav
