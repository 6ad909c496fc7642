/*
 * Fills a cell by loading its path through the shared texture cache, without waiting for the
 * result.
 */
#include "client/ui/lists/ImageListView.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::ImageListCell)
COMPONENT(Zav::ImageListView)

namespace Zav {

void ImageListCell::UpdateData(const std::string& path) {
    BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_image, _canceller.Token()).Forget();
}

} // namespace Zav
