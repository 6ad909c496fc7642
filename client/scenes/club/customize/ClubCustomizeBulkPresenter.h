#pragma once
#include "client/scenes/club/customize/ClubCustomizePresenterBase.h"

namespace Zav {

class ClubItemVerticalListView;

/// The screen for decorating the player's club that saves all changes together or discards them.
class ClubCustomizeBulkPresenter : public ClubCustomizePresenterBase {
  public:
    Task<> InitializeAsync() override;

    MORE_FIELDS(ClubCustomizePresenterBase, _itemList, _decideButton)

  private:
    bool IsChanged() const;
    Task<> PlaceAsync(std::shared_ptr<ClubItem> item);
    Task<> DecideAsync();
    Task<> LeaveAsync();

    Ptr<ClubItemVerticalListView> _itemList;
    Ptr<Button> _decideButton;
    OrderedMap<int, int> _originalItemIds;
};

} // namespace Zav
