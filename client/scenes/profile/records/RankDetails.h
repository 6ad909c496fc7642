#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Image.h"
#include "framework/list/ListManager.h"
#include "shared/masters/UserExpMaster.h"

namespace Zav {

/// A player rank with a higher limit for friends or support members.
class UserRankDetailGridCell : public Zarodor::List::ListItemViewBase<UserExpMaster::Row> {
  public:
    void UpdateData(const UserExpMaster::Row& row) override;

    FIELDS(_rankText, _detailText, _labelImage, _comingColor, _reachedColor)

  private:
    Ptr<Label> _rankText, _detailText;
    Ptr<Image> _labelImage;
    Color _comingColor = Color::White, _reachedColor = Color::White;
};

class UserRankDetailGridView
    : public Zarodor::List::VerticalGridListManager<UserRankDetailGridCell, UserExpMaster::Row> {};

/// Shows the player's rank, and the benefits of the other ranks.
class UserRankDetailPopUp : public ZavPopupContentBase {
  public:
    /// The ranks with benefits, highest first.
    static std::vector<UserExpMaster::Row> GetRows();

    /// Completes when the popup is open. The list is scrolled to the next of these ranks.
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _view, _currentLevelText, _totalExpText, _toNextLevelExpText)

  private:
    Ptr<UserRankDetailGridView> _view;
    Ptr<Label> _currentLevelText, _totalExpText, _toNextLevelExpText;
};

} // namespace Zav
