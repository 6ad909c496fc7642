/*
 * Fills a carousel cell with a tour's banner, remaining time and badge.
 */
#include "client/scenes/challenges/quest/map/QuestMapCarousel.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/GameText.h"
#include "client/ui/controls/NewBadgeIcon.h"

COMPONENT(Zav::QuestMapCarouselCell)
COMPONENT(Zav::QuestMapCarousel)

namespace Zav {

void QuestMapCarouselCell::UpdateContent(const QuestMapData& itemData) {
    const QuestMapMaster& map = *itemData.Master;
    // A fresh token ends the load of an earlier tour, whose banner could otherwise arrive late and
    // replace this one.
    BindAsync(TextureCache::Instance().GetOrLoadAsync(QuestMapMaster::QuestBannerUrl(map.Id)), *_banner,
              _canceller.Token())
        .Forget();
    const std::string remaining = DateTimeHelper::GetRemainString(map.EndDate);
    _remainText->SetText(remaining);
    // Hides the panel when the helper returns the text for none.
    _remainPanel->SetActive(remaining != ToText(DefinedGameTextType::None));
    if (const auto icon = _newPanel->GetComponent<NewBadgeIcon>())
        icon->ChangeBadgeIcon(map.Id == ChageNewIconAprilFool2024QuestID && DateTimeHelper::IsAprilFool2024()
                                  ? "Texture/NEW_AprilFools.png"
                                  : "");
    // Only IsNew decides whether the badge is seen; its picture is set beforehand.
    _newPanel->SetActive(itemData.IsNew());
}

} // namespace Zav
