#pragma once
#include "engine/model/Atlas.h"
#include "engine/model/SkeletonData.h"

namespace engine {

/// The loaded files of a figure. All instances share the parsed data.
class SkeletonAsset : public Asset {
  public:
    SkeletonAsset(std::shared_ptr<AtlasAsset> atlas, std::shared_ptr<TextAsset> file, float scale = 1)
        : _atlas(std::move(atlas)), _file(std::move(file)), _scale(scale) {}

    const std::shared_ptr<TextAsset>& File() const { return _file; }

    /// Parsed on first use. A damaged file throws an error that names file and position.
    const std::shared_ptr<SkeletonData>& Data();
    /// The material for the whole figure.
    std::shared_ptr<Material> GetMaterial();

  private:
    std::shared_ptr<AtlasAsset> _atlas;
    std::shared_ptr<TextAsset> _file;
    float _scale;
    std::shared_ptr<SkeletonData> _data;
};

} // namespace engine
