/*
 * Reads the skeleton once and keeps it, so figures of one asset share one data pointer, which
 * Figure::SetSkeleton compares.
 */
#include "engine/model/SkeletonAsset.h"

#include "engine/model/SkeletonReader.h"

namespace engine {

const std::shared_ptr<SkeletonData>& SkeletonAsset::Data() {
    if (!_data)
        _data = ReadSkeleton(*_file, _atlas->GetAtlas(), _scale);
    return _data;
}

std::shared_ptr<Material> SkeletonAsset::GetMaterial() { return _atlas->GetAtlas().pages.front()->material; }

} // namespace engine
