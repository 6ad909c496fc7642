#pragma once
#include "engine/draw/Sprite.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/assetmanagement/Cache.h"

#include <memory>
#include <string>

namespace Zarodor::ADV {

/// Story images by path, each loaded once. Create it with `std::make_shared`.
class ADVSpriteCache final : public AssetManagement::Cache<std::shared_ptr<Sprite>> {
  protected:
    Task<std::shared_ptr<Sprite>> LoadAsync(std::string name) override {
        return ADVAssetLoader::LoadAsync<Sprite>(std::move(name));
    }
};

} // namespace Zarodor::ADV
