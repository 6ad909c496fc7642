#pragma once
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zarodor::AssetManagement {

/// Loads textures, sprites, texts and bytes from unencrypted files, local ("file:///...") or on the web.
class FileAssetLoader : public IAssetLoader {
  public:
    /// `basePath` is prepended to each path; a folder needs a trailing slash.
    explicit FileAssetLoader(std::string basePath) : _basePath(std::move(basePath)) {}

    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override;

  private:
    std::string _basePath;
};

/// Loads raw files shipped with the program.
class StreamingAssetsAssetLoader final : public FileAssetLoader {
  public:
    StreamingAssetsAssetLoader();
};

} // namespace Zarodor::AssetManagement
