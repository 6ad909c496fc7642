/*
 * Opens the friend list, from code or from a "FriendList" link, and keeps the count of pending
 * requests in step. The manager loads the list and reports each handled request; both paths end in
 * `UpdateRequestBadge`, which updates the badge here and the player's notifications.
 */
#include "client/scenes/profile/FriendListPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/OpenScreen.h"
#include "client/data/player/Player.h"
#include "client/scenes/profile/UserProfilePresenter.h"
#include "client/ui/friends/FriendList.h"

namespace Zav {

class FriendListDebugStarter : public ZavDebugStarter<FriendListPresenter> {
  protected:
    Task<> InitializeAsync(FriendListPresenter& scene) override {
        return scene.InitializeAsync(std::make_shared<FriendListOpenContext>());
    }
};

Task<> FriendListPresenter::InitializeAsync(std::shared_ptr<FriendListOpenContext> context) {
    _titleHeaderModule->UpdateData("Friend", "List");
    co_await _manager->InitializeAsync({.OnSelectedAsync = &UserProfilePresenter::LoadAsync,
                                        .OnHandledFriendRequest = [this] { UpdateRequestBadge(); }},
                                       std::move(context));
    // Needed once here for the initial count, and only after the manager has loaded; later changes
    // arrive through the callback.
    UpdateRequestBadge();
    co_await StandardSceneBase::InitializeAsync();
}

void FriendListPresenter::UpdateRequestBadge() {
    // Read anew from the manager each time, so repeated calls cannot make the count drift.
    const int count = _manager->PendingFriends();
    _friendRequestBadge->SetUp(count);
    // An answer that refuses, because the request was withdrawn, brings no counts for the menu.
    Player::UpdateNotifications({{NotificationType::FriendRequest, count}});
}

Task<> FriendListPresenter::LoadAsync() {
    return OpenScreenAsync<FriendListPresenter>(std::make_shared<FriendListOpenContext>());
}

} // namespace Zav

COMPONENT(Zav::FriendListPresenter)
COMPONENT(Zav::FriendListDebugStarter)

HREF_TARGET(Scene, "FriendList", [](const Zav::HrefValue&) { return Zav::FriendListPresenter::LoadAsync(); })
