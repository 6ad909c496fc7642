#pragma once
#include "client/Namespace.h"
#include "engine/draw/Texture.h"
#include "framework/assetmanagement/Cache.h"

namespace Zav {

/// The downloaded pictures that screens show, by path. Null for a path without a file.
class TextureCache : public Zarodor::AssetManagement::Cache<std::shared_ptr<Texture>> {
  public:
    static constexpr int MaxLoadings = 5;        ///< side by side
    static constexpr int MaxPixels = 25'000'000; ///< before it begins anew

    static TextureCache& Instance();

    /// Who shows a picture keeps it.
    void ClearAll();

  protected:
    Task<std::shared_ptr<Texture>> LoadAsync(std::string path) override;

  private:
    int _loadings = 0;
    int64_t _pixels = 0;
};

} // namespace Zav
