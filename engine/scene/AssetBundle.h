#pragma once
#include "engine/scene/AssetStore.h"

namespace engine {

/// Many assets in one file. Loaded assets outlive the bundle; missing ones fall back to the built-in assets.
class AssetBundle final : public AssetStore {
  public:
    explicit AssetBundle(std::shared_ptr<const AssetFiles> files) : AssetStore(std::move(files), BuiltIn()) {}

    /// Null when there is no such file.
    static Task<std::shared_ptr<AssetBundle>> OpenAsync(std::filesystem::path file);
    /// Opens a bundle from its content; `name` is for error messages.
    static Task<std::shared_ptr<AssetBundle>> OpenAsync(std::string content, std::string name);
};

} // namespace engine
