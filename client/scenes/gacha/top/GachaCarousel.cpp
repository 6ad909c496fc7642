/*
 * Fills a carousel cell with the banner of its gacha, and asks the surrounding carousel whether
 * the player has seen it.
 */
#include "client/scenes/gacha/top/GachaCarousel.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::GachaCarousel)
COMPONENT(Zav::GachaCarouselCell)

namespace Zav {

void GachaCarouselCell::UpdateContent(const GachaMaster::Row& itemData) {
    BindAsync(TextureCache::Instance().GetOrLoadAsync(GachaMaster::GachaBannerUrl(itemData->Id)), *_banner,
              _canceller.Token())
        .Forget();
    const auto carousel = GetComponentInParent<GachaCarousel>();
    // The selected cell has no badge, nor has a cell outside a carousel.
    _newBadge->SetActive(!IsSelected() && carousel && !carousel->IsChecked(itemData->Id));
    if (_selectedFrame)
        _selectedFrame->SetActive(IsSelected());
}

} // namespace Zav
