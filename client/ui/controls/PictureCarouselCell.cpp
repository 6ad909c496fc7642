/*
 * Loads a page's image through the shared texture cache when its path changes.
 */
#include "client/ui/controls/PictureCarouselCell.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

namespace Zav {

void PictureCarouselCell::UpdateContent(const std::string& imagePath) {
    // An empty first path equals the initial `_shownPath`, so it loads nothing.
    if (std::exchange(_shownPath, imagePath) != imagePath)
        BindAsync(TextureCache::Instance().GetOrLoadAsync(imagePath), *_image, _canceller.Token()).Forget();
}

} // namespace Zav
