#pragma once
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zarodor::AssetManagement {

/// Serves assets that are already in memory.
class RawAssetLoader final : public IAssetLoader {
  public:
    using Assets = std::map<std::string, std::shared_ptr<Asset>>;

    explicit RawAssetLoader(Assets dic) : _dic(std::move(dic)) {}
    RawAssetLoader(std::string key, std::shared_ptr<Asset> data) : _dic{{std::move(key), std::move(data)}} {}
    RawAssetLoader(std::string key, std::string text)
        : RawAssetLoader(std::move(key), std::make_shared<TextAsset>(std::move(text))) {}

    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override {
        auto found = _dic.find(request.path);
        return Done(found == _dic.end() ? nullptr : found->second);
    }

  private:
    Assets _dic;
};

} // namespace Zarodor::AssetManagement
