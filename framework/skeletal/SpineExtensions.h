#pragma once
#include "engine/model/Atlas.h"
#include "framework/Namespace.h"

namespace Zarodor::Spine {

/// Moves pictures from one atlas into another.
struct SpineExtensions {
    /// The page of the region was put into a part of a larger texture, `rect`, from 0 to 1 and from the lower left
    /// corner. `originalPageSize` is what the page measured in its own atlas.
    static void ShiftData(AtlasRegion& region, Rect rect, float textureWidth, float textureHeight,
                          std::pair<int, int> originalPageSize);
    /// Shows what another region shows, which lies in the same texture.
    static void ReplaceData(AtlasRegion& region, const AtlasRegion& data);
};

} // namespace Zarodor::Spine
