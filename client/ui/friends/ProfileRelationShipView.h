#pragma once
#include "client/ui/friends/FriendButton.h"
#include "client/ui/profile/ProfileView.h"

namespace Zav {

/// A player's plate with the last login and working friend buttons. It may be reused for other players.
class ProfileRelationShipView : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/friends/ProfileRelationShipView";

    void SetData(const UserProfile& profile, FriendStatus status);
    /// The plate was tapped, which opens the profile screen.
    Stream<> OnClose() const { return _profileView->OnLoadUserProfileClick(); }
    /// A friend button has changed the relation to this user.
    const Stream<std::pair<int64_t, FriendStatus>>& OnStatusChanged() const { return _onStatusChanged; }

    void Awake() override;

    FIELDS(own(_profileView), _friendButtonBase, _lastLoginAt, _favoriteFriendIcon)

  private:
    void ShowStatus(FriendStatus status);
    Task<> ExecuteAsync(int64_t userId, FriendButtonType type);

    Ptr<ProfileView> _profileView;
    Ptr<FriendButtonBase> _friendButtonBase;
    Ptr<Label> _lastLoginAt;
    Ptr<GameObject> _favoriteFriendIcon;
    int64_t _userId = 0;
    Subject<std::pair<int64_t, FriendStatus>> _onStatusChanged;
};

} // namespace Zav
