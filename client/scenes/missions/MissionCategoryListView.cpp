/*
 * Shows the mission categories as a list of banners with badges and a frame around the selected
 * one. The list's items hold the state: a change is written into them first, and UpdateViews then
 * brings the visible cells in line. A cell only mirrors the item that it is given, and loads its
 * banner in the background.
 */
#include "client/scenes/missions/MissionCategoryListView.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/GradeMusicListMaster.h"

COMPONENT(Zav::MissionCategoryListCell)
COMPONENT(Zav::MissionCategoryListView)

namespace Zav {

// The number is padded to three digits, so a category with number 7 uses mission_banner_007.jpg.
// Charts use the banner of the first season that is currently valid, and the general one if there
// is none.
Task<std::shared_ptr<Texture>> MissionCategoryListCell::GetBannerImageAsync(MissionCategory category) {
    std::string path = Format("ondemand/mission_banner/mission_banner_{0:000}.jpg", int(category));
    if (category == MissionCategory::Chart)
        if (const auto season = GradeSeasonMaster::FirstOrDefault([](auto& row) { return IsValidTerm(*row); }))
            path = Format("ondemand/mission_banner/grade_banner/grade_banner_{0:000}.jpg", season->Id);
    return TextureCache::Instance().GetOrLoadAsync(path);
}

void MissionCategoryListCell::UpdateData(const MissionCategoryItem& data) {
    // The banner is loaded only when the category changes, not for each new badge or selection. A
    // new cell has no category yet, so its first update does load one.
    if (std::exchange(_currentCategory, data.Category) != data.Category)
        BindAsync(GetBannerImageAsync(data.Category), *_banner, _bannerCanceller.Token()).Forget();
    _selectedFrame->SetActive(data.IsSelected);
    _numberBadge->SetUp(data.BadgeCount);
}

void MissionCategoryListView::SetCategories(const std::vector<std::pair<MissionCategory, int>>& categories) {
    std::vector<MissionCategoryItem> items;
    for (const auto& [category, badge] : categories)
        items.push_back({category, badge});
    Initialize();
    SetList(std::move(items));
}

void MissionCategoryListView::OnChangeCategory(MissionCategory category) {
    // Each item is rewritten, which also clears the previous selection.
    for (auto& item : DataList())
        item.IsSelected = item.Category == category;
    UpdateViews();
}

void MissionCategoryListView::OnAddBadgeCount(MissionCategory category, int appendCount) {
    // The count is relative: 3 with a change of -1 becomes 2.
    for (auto& item : DataList())
        if (item.Category == category)
            item.BadgeCount += appendCount;
    UpdateViews();
}

void MissionCategoryListView::OnSetBadgeCount(MissionCategory category, int count) {
    for (auto& item : DataList())
        if (item.Category == category)
            item.BadgeCount = count;
    UpdateViews();
}

void MissionCategoryListView::OnSetBadges(const OrderedMap<MissionCategory, int>& badges) {
    for (auto& item : DataList())
        item.BadgeCount = Zarodor::Extensions::GetOrDefault(badges, item.Category);
    UpdateViews();
}

void MissionCategoryListView::ScrollTopOrBottom(bool isLast) {
    using namespace Zarodor::List;
    ScrollTo(isLast ? DataList().Count() - 1 : 0, {.Mode = ScrollSnapMode::Center, .SnapDuration = 0.1f});
}

} // namespace Zav
