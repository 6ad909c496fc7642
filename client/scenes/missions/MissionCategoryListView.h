#pragma once
#include "client/ui/controls/NumberBadge.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/outgame/Enums.h"

namespace Zav {

struct MissionCategoryItem {
    MissionCategory Category = MissionCategory::Achievement;
    int BadgeCount = 0; ///< the number of collectable rewards
    bool IsSelected = false;
};

/// A category's banner.
class MissionCategoryListCell : public SelectableListItemViewBase<MissionCategoryItem> {
  public:
    static Task<std::shared_ptr<Texture>> GetBannerImageAsync(MissionCategory category);

    void UpdateData(const MissionCategoryItem& data) override;

    MORE_FIELDS(SelectableListItemViewBase<MissionCategoryItem>, _banner, _selectedFrame, _numberBadge)

  private:
    Ptr<RawImage> _banner;
    Ptr<GameObject> _selectedFrame;
    Ptr<NumberBadge> _numberBadge;
    Zarodor::AutoCancellationTokenSource _bannerCanceller{*this};
    std::optional<MissionCategory> _currentCategory; ///< the category whose banner is shown
};

/// The list of mission categories.
class MissionCategoryListView : public SelectableVerticalGridListManager<MissionCategoryListCell, MissionCategoryItem> {
  public:
    /// The categories with their badges, in order.
    void SetCategories(const std::vector<std::pair<MissionCategory, int>>& categories);

    // These change the items too, so that cells that are created later are correct.
    void OnChangeCategory(MissionCategory category);
    void OnAddBadgeCount(MissionCategory category, int appendCount);
    void OnSetBadgeCount(MissionCategory category, int count);
    /// Categories that are missing in `badges` get no badge.
    void OnSetBadges(const OrderedMap<MissionCategory, int>& badges);

    void ScrollTopOrBottom(bool isLast);
    /// The normalized scroll position; 1 is the top.
    const Event<Vector2>& OnScrollEvent() const { return _scrollRect->OnMoved(); }
};

} // namespace Zav
