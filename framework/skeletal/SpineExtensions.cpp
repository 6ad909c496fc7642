/*
 * Rewrites atlas regions once their page is part of a larger texture. Both methods call UpdateUv
 * last, when the other values are final.
 */
#include "framework/skeletal/SpineExtensions.h"

namespace Zarodor::Spine {

void SpineExtensions::ShiftData(AtlasRegion& region, Rect rect, float textureWidth, float textureHeight,
                                std::pair<int, int> originalPageSize) {
    // Regions of one page share this size and the first call overwrites it, which is why the
    // original size is a parameter.
    region.page->width = int(textureWidth);
    region.page->height = int(textureHeight);
    // The page may have been shrunk while packing.
    const float sx = rect.width * textureWidth / float(originalPageSize.first);
    const float sy = rect.height * textureHeight / float(originalPageSize.second);
    // The rect counts from the bottom, region rows from the top: with y 0.5, height 0.25 and a
    // texture 1024 high, the page starts at row 256.
    const float top = (1 - rect.y - rect.height) * textureHeight;
    region.x = int(sx * float(region.x) + rect.x * textureWidth);
    region.y = int(top + sy * float(region.y));
    for (int* width : {&region.width, &region.originalWidth})
        *width = std::max(1, int(sx * float(*width)));
    for (int* height : {&region.height, &region.originalHeight})
        *height = std::max(1, int(sy * float(*height)));
    region.offsetX *= sx;
    region.offsetY *= sy;
    region.UpdateUv();
}

void SpineExtensions::ReplaceData(AtlasRegion& region, const AtlasRegion& data) {
    // The copy takes everything from data except the page and name, which stay the region's own.
    AtlasRegion replaced = data;
    replaced.page = region.page;
    replaced.name = region.name;
    region = std::move(replaced);
    region.UpdateUv();
}

} // namespace Zarodor::Spine
