#pragma once
#include "framework/assetmanagement/loaders/IAssetLoader.h"

namespace Zarodor::AssetManagement {

/// Tries its loaders in order until one has the asset. An exception ends the search.
class MultiAssetLoader final : public IAssetLoader {
  public:
    explicit MultiAssetLoader(std::vector<std::shared_ptr<IAssetLoader>> loaderList)
        : _loaderList(std::move(loaderList)) {}

    Task<std::shared_ptr<Asset>> LoadAssetAsync(AssetRequest request) override;

  private:
    std::vector<std::shared_ptr<IAssetLoader>> _loaderList;
};

} // namespace Zarodor::AssetManagement
