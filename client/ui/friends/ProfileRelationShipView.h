#pragma once
#include "client/ui/friends/FriendButton.h"
#include "client/ui/profile/ProfileView.h"

namespace Zav {

/// A player's profile plate with the last login and functional friend buttons. It can be reused for other players.
class ProfileRelationShipView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/friends/ProfileRelationShipView";

    void SetData(const UserProfile& profile, FriendStatus status);
    /// Fires when the player opens the user's profile or club, so that popups with this view can close.
    const Stream<>& OnClose() const { return _onClose; }
    /// Publishes a new relation to the user, after the player has changed it with a friend button.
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
    Subject<> _onClose;
    Subject<std::pair<int64_t, FriendStatus>> _onStatusChanged;
};

} // namespace Zav
