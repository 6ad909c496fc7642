#pragma once
#include "engine/scene/AssetStore.h"

namespace engine {

/// Many assets in one file. What was loaded from it outlives it; what it lacks is looked for among the built-in ones.
class AssetBundle final : public AssetStore {
  public:
    explicit AssetBundle(std::shared_ptr<const AssetFiles> files) : AssetStore(std::move(files), BuiltIn()) {}

    /// Null when there is no such file.
    static Task<std::shared_ptr<AssetBundle>> OpenAsync(std::filesystem::path file);
    /// From the file's content; `name` is for messages.
    static Task<std::shared_ptr<AssetBundle>> OpenAsync(std::string content, std::string name);
};

} // namespace engine
