#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "shared/live/Rooms.h"

// The ways into an existing private room.

namespace Zav {

class ProfileView;
class ZavInputField;

/// Asks whether the player has a room's key, or looks for the room of a friend.
class PrivateRoomSearchTypeSelectPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _joinWithRoomIdButton, _searchFriendRoomButton)

  private:
    Task<> JoinWithRoomIdAsync();
    Task<> SearchFriendRoomAsync();

    Ptr<Button> _joinWithRoomIdButton, _searchFriendRoomButton;
    bool _isSearching = false;
};

class JoinPrivateRoomPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _keyInput)

  private:
    Ptr<ZavInputField> _keyInput;
};

class PrivateRoomInvitationListViewCell : public SelectableListItemViewBase<PrivateRoomInvitation> {
  public:
    void UpdateData(const PrivateRoomInvitation& data) override;
    void Awake() override;

    MORE_FIELDS(SelectableListItemViewBase, own(_profileView), _favoriteFriendIcon, _lastLoginLabel)

  private:
    Ptr<ProfileView> _profileView;
    Ptr<GameObject> _favoriteFriendIcon;
    Ptr<Label> _lastLoginLabel;
};

class PrivateRoomInvitationListView
    : public SelectableVerticalGridListManager<PrivateRoomInvitationListViewCell, PrivateRoomInvitation> {};

/// The rooms that friends have invited the player to.
class PrivateRoomInvitationListPopup : public ZavPopupContentBase {
  public:
    std::vector<PrivateRoomInvitation> Invitations;

    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _invitationListView)

  private:
    Ptr<PrivateRoomInvitationListView> _invitationListView;
};

} // namespace Zav
