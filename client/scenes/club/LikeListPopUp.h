#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "shared/outgame/DJBooth.h"

namespace Zav {

class ProfileView;
class Tab;

struct LikeListContext {
    int64_t VisitPlayerId = 0; ///< the owner of the displayed club
};

/// A like, with its sender or receiver.
class LikeListCell : public SelectableListItemViewBase<Like, LikeListContext> {
  public:
    using Base = SelectableListItemViewBase<Like, LikeListContext>;

    void UpdateData(const Like& like) override;
    const Event<>& OnClickVisitButton() const { return _visitButton->OnClick(); }

    MORE_FIELDS(Base, _profile, _dateText, _visitButton, _likeDone)

  private:
    Ptr<ProfileView> _profile;
    Ptr<Label> _dateText;
    Ptr<Button> _visitButton;
    Ptr<GameObject> _likeDone; ///< shown after the player has returned the like
};

class LikeListView : public SelectableVerticalGridListManager<LikeListCell, Like, LikeListContext> {
  public:
    using Base = SelectableVerticalGridListManager<LikeListCell, Like, LikeListContext>;

    const Stream<Like>& OnClickVisitButton() const { return _onClickVisitButton; }

  protected:
    void ListenTo(LikeListCell& cell) override;

  private:
    Subject<Like> _onClickVisitButton;
};

/// Lists the likes that the player's club has received, and those that the player has sent.
class LikeListPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// `visitPlayerId` is the owner of the displayed club, who needs no button to visit it.
    Task<> ShowAsync(int64_t visitPlayerId);

    MORE_FIELDS(ZavPopupContentBase, _listView, _tab, _totalReceivedText, _takeCountText, _emptyMessageText)

  private:
    Ptr<LikeListView> _listView;
    Ptr<Tab> _tab;
    Ptr<Label> _totalReceivedText, _takeCountText, _emptyMessageText;
};

} // namespace Zav
