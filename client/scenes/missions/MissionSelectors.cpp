/*
 * Fills the buttons with which the player picks a mission group or one of its steps, and lays out
 * the group banners so that they fit their container by overlapping. The selector's base class
 * supplies the cells, the current index and the first visible index; the code here adds positions
 * and drawing order.
 */
#include "client/scenes/missions/MissionSelectors.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::MissionBannerButton)
COMPONENT(Zav::MissionBannerSelector)
COMPONENT(Zav::MissionStepButton)
COMPONENT(Zav::MissionStepSelector)

namespace Zav {

void MissionBannerButton::UpdateContent(const MissionBanner& data, bool isSelected) {
    const auto& [group, bannerIndex] = data;
    BindAsync(TextureCache::Instance().GetOrLoadAsync(group->GetBannerImagePath(bannerIndex)), *_banner,
              _bannerCanceller.Token())
        .Forget();
    const bool isLimited = group->Category == MissionCategory::TimeLimited;
    SetActiveFromParent(*_openPeriod, isLimited);
    // The remaining time counts to the end of the group's current period.
    if (isLimited)
        _openPeriod->SetText(
            DateTimeHelper::GetRemainString(group->GetMissionOpenPeriod(DateTimeHelper::Now()).second));
    _activeFrame->SetActive(isSelected);
    _inactiveFrame->SetActive(!isSelected);
    _inactiveCover->SetActive(!isSelected);
}

void MissionBannerSelector::UpdateCells() {
    MultiPageSelector::UpdateCells();
    if (_cells.empty())
        return;
    const float height = _cells.front()->gameObject().rect().Size().y;
    const float room = gameObject().rect().Size().y - height;
    // Banners overlap only as far as needed. With a height of 100 in a container of 340, five
    // banners leave a room of 240 and are 60 apart; two would be 100 apart and just touch.
    const float spacing = Count() > 1 ? std::min(height, room / float(Count() - 1)) : 0;
    for (int i = 0; i < int(_cells.size()); ++i) {
        RectTransform& cell = _cells[size_t(i)]->gameObject().rect();
        cell.SetAnchoredPosition({cell.AnchoredPosition().x, -float(i) * spacing});
        // Later siblings are drawn on top. With five cells and the third selected, the order from
        // back to front becomes 5, 4, 1, 2, 3, so each banner is covered by its neighbour on the
        // side of the selection.
        if (_beginIndex + i > CurrentIndex())
            cell.SetAsFirstSibling();
        else
            cell.SetAsLastSibling();
    }
}

void MissionStepButton::UpdateContent(const MissionPanelMaster::Row& master, bool isSelected) {
    for (const auto& name : _names)
        name->SetText(master->Name);
    _activeObject->SetActive(isSelected);
}

} // namespace Zav
