#pragma once
#include "framework/assetmanagement/loaders/IAssetLoader.h"

#include <memory>
#include <string>

namespace Zarodor::ADV {

/// Loads story files through the loader that the host installs at start-up.
class ADVAssetLoader {
  public:
    static void SetLoader(std::shared_ptr<AssetManagement::IAssetLoader> loader);

    /// As `IAssetLoader::LoadAsync`. A path that leaves the root counts as missing.
    template <class T> static auto LoadAsync(std::string path) { return Loader().LoadAsync<T>(std::move(path)); }

    /// Names in scripts become paths. Logs an error and returns false for one that could lead out of the root.
    static bool CheckPath(const std::string& path);

  private:
    static AssetManagement::IAssetLoader& Loader();
};

} // namespace Zarodor::ADV
