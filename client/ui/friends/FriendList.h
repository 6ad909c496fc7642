#pragma once
#include "client/ui/friends/FriendButton.h"
#include "client/ui/friends/RelationList.h"
#include "client/ui/profile/ProfileView.h"
#include "shared/player/FriendProfile.h"

namespace Zav {

ENUM(FriendFilterType, Friend NAMED("Friend List"), Sent NAMED("Pending Requests Sent"),
     Pending NAMED("Pending Requests"))
ENUM(FriendSortType, RegisterDate NAMED("By Entry Date"), LastLoginDate NAMED("Last Log-in"), Level NAMED("Rank"))

/// The callbacks of the screen with the friend list.
struct FriendListContext {
    /// Called when a friend was selected, or a user was found by id.
    std::function<Task<>(int64_t userId)> OnSelectedAsync;
    /// Sets up a selection button, which replaces the usual friend buttons.
    std::function<void(Button&, const FriendProfile&)> UpdateSelectButton;
    /// Called when a friend's profile was opened.
    std::function<void()> OnLoadUserProfile;
    int TargetMusicId = 0; ///< the song for which a friend is selected
    /// Called when a request was accepted or declined.
    std::function<void()> OnHandledFriendRequest;
};

/// The place in the friend list. Share it between visits, so that it is restored.
struct FriendListOpenContext {
    FriendFilterType FilterType = FriendFilterType::Friend;
    float ScrollPosition = 0;
};

struct FriendListSaveData : SortFilterSaveData<FriendListSaveData> {
    FIELDS(SortFilterSetting)
};

class FriendListModel final : public RelationListModel<FriendProfile> {
  public:
    explicit FriendListModel(std::vector<FriendProfile> friends);
};

class FriendListSortView : public SortFilterViewBase<FakeEnum, FriendSortType, FriendProfile> {};

class FriendListSortPopup : public SortFilterPopup<FriendListSortView, FakeEnum, FriendSortType, FriendProfile> {
  protected:
    GameText PopupTitle() const override { return "Sort Friends"; }
};

/// A player's profile plate with the friend buttons, or with the caller's button.
class FriendListCell : public Zarodor::List::ListItemViewBase<FriendProfile, FriendListContext> {
  public:
    void UpdateData(const FriendProfile& data) override;
    const Stream<std::pair<int64_t, FriendButtonType>>& OnPressed() const { return _buttonBase->OnPressed(); }

    void Awake() override;

    FIELDS(own(_profile), _lastLoginAt, _buttonBase, _selectButton, _favoriteImage, _favoriteFriendIcon)

  private:
    Ptr<ProfileView> _profile;
    Ptr<Label> _lastLoginAt;
    Ptr<FriendButtonBase> _buttonBase;
    Ptr<Button> _selectButton; ///< only shown if the context sets it up
    Ptr<GameObject> _favoriteImage, _favoriteFriendIcon;
    int64_t _userId = 0;
};

/// Lists the player's friends and the friend requests in both directions.
class FriendListManager : public RelationListManager<FriendListCell, FriendProfile, FriendListContext, FriendListModel,
                                                     FriendSortType, FriendListSortPopup> {
  public:
    Task<> InitializeAsync(FriendListContext context, std::shared_ptr<FriendListOpenContext> sceneContext);
    /// The number of requests waiting for the player's response.
    int PendingFriends() const;

    MORE_FIELDS(RelationListManager, _idSearchButton, optional(_findFriendsButton), _friendCountText)

  protected:
    std::string EmptyMessage(int tab) const override;
    void ShowCount(int count) override;
    void ListenTo(FriendListCell& cell) override;

  private:
    Task<> ExecuteAsync(int64_t userId, FriendButtonType type);

    Ptr<Button> _idSearchButton;
    Ptr<Button> _findFriendsButton; ///< below the message of an empty list; also searches by id
    Ptr<Label> _friendCountText;
    std::function<void()> _onHandledFriendRequest;
};

} // namespace Zav
