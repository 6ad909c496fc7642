#pragma once
#include "client/data/saves/SortFilterSaveData.h"
#include "client/ui/sortfilter/SortFilterModel.h"
#include "framework/list/ListManager.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/player/Club.h"

namespace Zav {

class ClubCustomizeItemListCell;

ENUM(ClubItemSortType, Id NAMED("Series Order"), Level NAMED("Level"), EffectType NAMED("Effect Target"),
     EffectValue NAMED("Effect Value"))
ENUM(ClubItemFilterType, Category, Favorite)

struct ClubItemListSaveData : SortFilterSaveData<ClubItemListSaveData> {
    FIELDS(SortFilterSetting)
};

/// The state shared by the screens for editing the club: the selected spot and the items for it. It fills the screen's
/// list. Items bought later are not included.
class ClubCustomizeModel final : public SortFilterModel<std::shared_ptr<ClubItem>> {
  public:
    using Item = std::shared_ptr<ClubItem>;
    using List = Zarodor::List::ListManager<ClubCustomizeItemListCell, Item, std::shared_ptr<ClubCustomizeModel>>;

    /// `predicate` filters the player's items.
    ClubCustomizeModel(List& list, std::function<bool(const ClubItem&)> predicate);

    ReactiveProperty<ClubItemSpotMaster::Row> SelectedSpot; ///< initially the first spot of the table
    /// Lists the items for the spot. Each spot keeps its scroll position; the two discs share one.
    std::function<void()> SetList;
    std::string SearchKeyword;

    /// The layout that the club shows, or the copy being edited.
    const ClubDeck& CurrentDeck() const;
    /// A copy of the current layout without expired items.
    ClubDeck CopyValidDeck() const;
    /// The first call replaces the current layout by a copy, which the caller edits and saves.
    ClubDeck& EditCopy();
    /// The item on the selected spot; 0 for none.
    int SelectedSpotCurrentItemId() const;
    /// Filters the items by a keyword in their texts.
    void Search(std::string keyword);

  private:
    std::vector<Item> GetVisibleItems() const;

    std::optional<ClubDeck> _copy;
};

} // namespace Zav
