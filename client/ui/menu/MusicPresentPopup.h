#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/outgame/Presents.h"

namespace Zav {

class LoopText;
class ProfileView;

/// A song that was received as a gift, with its sender and message.
class MusicPresentCell : public SelectableListItemViewBase<MusicPresent> {
  public:
    void UpdateData(const MusicPresent& data) override;

    void Awake() override;

    MORE_FIELDS(SelectableListItemViewBase<MusicPresent>, _jacket, _musicName, _message, _stamp, _stampButton,
                _dateBody, _profileView, _adminPresentView, _userPresentView)

  private:
    Ptr<Graphic> _jacket, _stamp;
    Ptr<LoopText> _musicName, _message;
    Ptr<Button> _stampButton;
    Ptr<Label> _dateBody;
    Ptr<ProfileView> _profileView;
    Ptr<GameObject> _adminPresentView, _userPresentView; ///< for gifts from the game's staff, and from players
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

class MusicPresentListView : public SelectableVerticalGridListManager<MusicPresentCell, MusicPresent> {};

/// Lists the songs that the player has received as gifts, latest first.
class MusicPresentPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _view)

  private:
    Ptr<MusicPresentListView> _view;
};

} // namespace Zav
