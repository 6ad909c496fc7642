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

/// What the screens share on which the player works on the club: the spot that is chosen, and the items for it. It
/// fills the screen's list. Items that are bought later are not in it.
class ClubCustomizeModel final : public SortFilterModel<std::shared_ptr<ClubItem>> {
  public:
    using Item = std::shared_ptr<ClubItem>;
    using List = Zarodor::List::ListManager<ClubCustomizeItemListCell, Item, std::shared_ptr<ClubCustomizeModel>>;

    /// `predicate` chooses among the player's items.
    ClubCustomizeModel(List& list, std::function<bool(const ClubItem&)> predicate);

    ReactiveProperty<ClubItemSpotMaster::Row> SelectedSpot; ///< at first the first spot of the table
    /// Shows the items for the spot. Each spot keeps its scroll position; the two discs share one.
    std::function<void()> SetList;
    std::string SearchKeyword;

    /// The layout that the club shows, or the copy of it that is being edited.
    const ClubDeck& CurrentDeck() const;
    /// A copy of it without the items whose time is over.
    ClubDeck CopyValidDeck() const;
    /// From the first call on, the model shows a copy, which its caller edits and saves.
    ClubDeck& EditCopy();
    /// What stands on the chosen spot in it; 0 for nothing.
    int SelectedSpotCurrentItemId() const;
    /// Keeps the items whose texts contain the keyword.
    void Search(std::string keyword);

  private:
    std::vector<Item> GetVisibleItems() const;

    std::optional<ClubDeck> _copy;
};

} // namespace Zav
