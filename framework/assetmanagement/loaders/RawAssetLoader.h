/*
 * Answers requests from a map whose keys must equal the requested path exactly, extension
 * included; an unknown path gives null.
 */
#pragma once
#include "framework/assetmanagement/loaders/IAssetLoader.h"
#include "framework/extensions/CollectionExtensions.h"

namespace Zarodor::AssetManagement {

/// Serves assets that are already in memory.
class RawAssetLoader final : public IAssetLoader {
  public:
    using Assets = std::map<std::string, std::shared_ptr<Asset>>;

    explicit RawAssetLoader(Assets dic) : _dic(std::move(dic)) {}
    RawAssetLoader(std::string key, std::shared_ptr<Asset> data) : _dic{{std::move(key), std::move(data)}} {}
    RawAssetLoader(std::string key, std::string text)
        : RawAssetLoader(std::move(key), std::make_shared<TextAsset>(std::move(text))) {}

    // The requested type is not compared here. LoadAsync casts the result afterwards, so a texture
    // requested as a sprite comes out null.
    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override {
        return Done(Extensions::GetOrDefault(_dic, request.path));
    }

  private:
    Assets _dic;
};

} // namespace Zarodor::AssetManagement
