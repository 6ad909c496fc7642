#pragma once
#include "engine/model/Atlas.h"
#include "framework/Namespace.h"

namespace Zarodor::Spine {

/// Moves regions from one atlas to another.
struct SpineExtensions {
    /// Remaps a region whose page was packed into `rect` (normalized, from the lower left corner) of a larger texture.
    /// `originalPageSize` is the page's size in its own atlas.
    static void ShiftData(AtlasRegion& region, Rect rect, float textureWidth, float textureHeight,
                          std::pair<int, int> originalPageSize);
    /// Points a region at the image of another region in the same texture.
    static void ReplaceData(AtlasRegion& region, const AtlasRegion& data);
};

} // namespace Zarodor::Spine
