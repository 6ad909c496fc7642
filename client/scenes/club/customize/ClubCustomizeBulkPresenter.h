#pragma once
#include "client/scenes/club/customize/ClubCustomizePresenterBase.h"

namespace Zav {

class ClubItemVerticalListView;

/// The screen for decorating the player's club that saves all changes together or discards them.
class ClubCustomizeBulkPresenter : public ClubCustomizePresenterBase {
  public:
    Task<> InitializeAsync() override;
    void Render() override;

    MORE_FIELDS(ClubCustomizePresenterBase, _itemList, _decideButton, _ground)

  private:
    bool IsChanged() const;
    Task<> PlaceAsync(std::shared_ptr<ClubItem> item);
    Task<> DecideAsync();
    Task<> LeaveAsync();

    Ptr<ClubItemVerticalListView> _itemList;
    Ptr<Button> _decideButton;
    Ptr<RectTransform> _ground; ///< of the list
    OrderedMap<int, int> _originalItemIds;
};

} // namespace Zav
