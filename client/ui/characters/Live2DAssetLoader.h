#pragma once
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zarodor::Addons::Live2D {

/// The source of the character models' templates. The game sets its bundle loader at start-up.
class Live2DAssetLoader {
  public:
    /// The caller must keep the loader alive. Its assets must not outlive the engine.
    static void SetLoader(const std::shared_ptr<AssetManagement::IAssetLoader>& loader) { _loader = loader; }
    template <class T> static bool IsTypeOf() { return dynamic_cast<T*>(_loader.lock().get()) != nullptr; }

    /// Null without a loader, or when there is no such asset.
    template <class T> static Task<std::shared_ptr<T>> LoadAsync(std::string path) {
        const auto loader = _loader.lock();
        return loader ? loader->LoadAsync<T>(std::move(path)) : Done(std::shared_ptr<T>());
    }

  private:
    static inline std::weak_ptr<AssetManagement::IAssetLoader> _loader;
};

} // namespace Zarodor::Addons::Live2D
