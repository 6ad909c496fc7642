#pragma once
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zarodor::AssetManagement {

/// Loads textures, sprites, texts and bytes from plain files: of this device ("file:///..."), or of the web.
class FileAssetLoader : public IAssetLoader {
  public:
    /// What is put before each path; a folder has a slash at its end.
    explicit FileAssetLoader(std::string basePath) : _basePath(std::move(basePath)) {}

    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override;

  private:
    std::string _basePath;
};

/// Loads the files that come with the program as they are.
class StreamingAssetsAssetLoader final : public FileAssetLoader {
  public:
    StreamingAssetsAssetLoader();
};

} // namespace Zarodor::AssetManagement
