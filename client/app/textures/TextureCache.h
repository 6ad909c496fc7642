#pragma once
#include "client/Namespace.h"
#include "engine/draw/Texture.h"
#include "framework/assetmanagement/Cache.h"

namespace Zav {

/// A cache of downloaded textures by path. Yields null for a path without a file.
class TextureCache : public Zarodor::AssetManagement::Cache<std::shared_ptr<Texture>> {
  public:
    static constexpr int MaxLoadings = 5;        ///< concurrent loads
    static constexpr int MaxPixels = 25'000'000; ///< before the cache is cleared

    static TextureCache& Instance();

    /// Textures in use stay alive.
    void ClearAll();

  protected:
    Task<std::shared_ptr<Texture>> LoadAsync(std::string path) override;

  private:
    int _loadings = 0;
    int64_t _pixels = 0;
};

} // namespace Zav
