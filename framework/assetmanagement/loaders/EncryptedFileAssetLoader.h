#pragma once
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zarodor::AssetManagement {

/// Loads textures, sprites, texts and bytes from encrypted ".enc" files. Throws when a file does not decrypt.
class EncryptedFileAssetLoader : public IAssetLoader {
  public:
    /// `basePath` is prepended to each path, as for a `FileAssetLoader`.
    explicit EncryptedFileAssetLoader(std::string basePath) : _basePath(std::move(basePath)) {}

    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override;

  private:
    std::string _basePath;
};

/// An encrypted-file loader for the download folder, which first downloads the file if it is missing or outdated.
class DownloadInterceptEncryptedPersistentFileAssetLoader final : public EncryptedFileAssetLoader {
  public:
    /// Takes a sub-folder of the downloads with a trailing slash, or an empty string.
    explicit DownloadInterceptEncryptedPersistentFileAssetLoader(std::string basePath);

    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override;

  private:
    std::string _basePath;
};

} // namespace Zarodor::AssetManagement
