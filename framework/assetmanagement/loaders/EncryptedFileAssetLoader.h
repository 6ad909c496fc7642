#pragma once
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zarodor::AssetManagement {

/// Loads textures, sprites, texts and bytes from enciphered files, whose names end in ".enc". One that does not
/// decipher is an error.
class EncryptedFileAssetLoader : public IAssetLoader {
  public:
    /// What is put before each path, as for a `FileAssetLoader`.
    explicit EncryptedFileAssetLoader(std::string basePath) : _basePath(std::move(basePath)) {}

    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override;

  private:
    std::string _basePath;
};

/// The same for the folder of downloads. It makes sure first that the present version of the file is there.
class DownloadInterceptEncryptedPersistentFileAssetLoader final : public EncryptedFileAssetLoader {
  public:
    /// A folder among the downloads, with a slash at its end, or nothing for all of them.
    explicit DownloadInterceptEncryptedPersistentFileAssetLoader(std::string basePath);

    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override;

  private:
    std::string _basePath;
};

} // namespace Zarodor::AssetManagement
