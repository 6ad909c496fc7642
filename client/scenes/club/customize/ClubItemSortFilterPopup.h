#pragma once
#include "client/scenes/club/customize/ClubCustomizeModel.h"
#include "client/ui/sortfilter/SortFilterPopup.h"

namespace Zav {

class ZavInputField;

class ClubItemSortFilterView
    : public SortFilterViewBase<ClubItemFilterType, ClubItemSortType, std::shared_ptr<ClubItem>> {};

/// Sorts, filters and searches the club items of a list.
class ClubItemSortFilterPopup
    : public SortFilterPopup<ClubItemSortFilterView, ClubItemFilterType, ClubItemSortType, std::shared_ptr<ClubItem>> {
  public:
    using Base =
        SortFilterPopup<ClubItemSortFilterView, ClubItemFilterType, ClubItemSortType, std::shared_ptr<ClubItem>>;

    /// Publishes the keyword of each search; empty when the player clears it.
    const Stream<std::string>& OnSearch() const { return _onSearch; }
    void SetKeyword(const std::string& keyword);

    void Awake() override;

    MORE_FIELDS(Base, _searchField, _resetSearchButton)

  private:
    Ptr<ZavInputField> _searchField;
    Ptr<Button> _resetSearchButton;
    Subject<std::string> _onSearch;
};

} // namespace Zav
