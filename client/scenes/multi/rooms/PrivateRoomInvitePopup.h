#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "framework/list/ListManager.h"
#include "shared/player/FriendProfile.h"

namespace Zav {

class CheckBox;
class ProfileView;

struct PrivateRoomInvitableUserModel {
    Shared::FriendProfile FriendProfile;
    bool IsMatchingBlocking = false; ///< the player has blocked them in rooms
    bool IsChecked = false;
};

class PrivateRoomInviteListViewCell : public Zarodor::List::ListItemViewBase<PrivateRoomInvitableUserModel> {
  public:
    void UpdateData(const PrivateRoomInvitableUserModel& data) override;
    /// Publishes the row and whether it is ticked.
    const Stream<std::pair<int, bool>>& OnCheckChanged() const { return _onCheckChanged; }
    bool Checkable() const;
    void SetCheckable(bool value);
    void Awake() override;

    MORE_FIELDS(ListItemViewBase, own(_profileView), _favoriteFriendIcon, _lastLoginLabel, _checkBox)

  private:
    Ptr<ProfileView> _profileView;
    Ptr<GameObject> _favoriteFriendIcon;
    Ptr<Label> _lastLoginLabel;
    Ptr<CheckBox> _checkBox;
    Subject<std::pair<int, bool>> _onCheckChanged;
};

class PrivateRoomInviteListView
    : public Zarodor::List::VerticalGridListManager<PrivateRoomInviteListViewCell, PrivateRoomInvitableUserModel> {
  protected:
    void ListenTo(PrivateRoomInviteListViewCell& cell) override;
};

/// The host's friends, of whom some are ticked and invited.
class PrivateRoomInvitePopup : public ZavPopupContentBase {
  public:
    std::vector<PrivateRoomInvitableUserModel> Friends;

    Task<> ShowAsync() override;
    /// Publishes the ticked players when OK is pressed.
    const Stream<std::vector<int64_t>>& OnInviteDecided() const { return _onInviteDecided; }

    MORE_FIELDS(ZavPopupContentBase, _listView)

  private:
    Ptr<PrivateRoomInviteListView> _listView;
    Subject<std::vector<int64_t>> _onInviteDecided;
};

/// Asks before a private room is opened to the public.
class PrivateRoomOpenConfirmPopup : public ZavPopupContentBase {
  public:
    /// Whether to open it, and whether to ask no more.
    static Task<std::pair<bool, bool>> ConfirmPrivateRoomOpenAsync();

    MORE_FIELDS(ZavPopupContentBase, _skipConfirmToggle)

  private:
    Task<std::pair<bool, bool>> AskAsync();

    Ptr<Toggle> _skipConfirmToggle;
};

} // namespace Zav
