#pragma once
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zarodor::AssetManagement {

/// Loads built-in assets. The type selects the file, so any extension in the path is ignored.
class ResourcesAssetLoader final : public IAssetLoader {
  public:
    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override;
};

} // namespace Zarodor::AssetManagement
