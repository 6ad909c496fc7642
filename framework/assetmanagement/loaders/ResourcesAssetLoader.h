#pragma once
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zarodor::AssetManagement {

/// Loads assets that are built in. They are found by their type: an extension in the path is left out, wherever it
/// stands.
class ResourcesAssetLoader final : public IAssetLoader {
  public:
    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override;
};

} // namespace Zarodor::AssetManagement
