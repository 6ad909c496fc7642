#include "client/ui/friends/ProfileRelationShipView.h"

#include "client/api/DateTimeHelper.h"

COMPONENT(Zav::ProfileRelationShipView)

namespace Zav {

void ProfileRelationShipView::Awake() {
    _profileView->OnLoadUserProfileClick().Subscribe([this] { _onClose.Publish(); });
    _friendButtonBase->OnPressed().Subscribe([this](const std::pair<int64_t, FriendButtonType>& press) {
        ExecuteAsync(press.first, press.second).Forget();
    });
}

void ProfileRelationShipView::SetData(const UserProfile& profile, FriendStatus status) {
    _userId = profile.Id;
    _profileView->SetData(profile);
    _lastLoginAt->SetText(DateTimeHelper::GetLastLoginString(profile.LastLoginAt));
    ShowStatus(status);
}

void ProfileRelationShipView::ShowStatus(FriendStatus status) {
    _friendButtonBase->UpdateButton(_userId, status);
    _favoriteFriendIcon->SetActive(status == FriendStatus::FavoriteFriend);
}

Task<> ProfileRelationShipView::ExecuteAsync(int64_t userId, FriendButtonType type) {
    const CancellationToken token = DestroyToken();
    if (type == FriendButtonType::Club)
        _onClose.Publish();
    const auto status = co_await FriendButtonExecutor::ExecuteButtonAsync(userId, type);
    if (!status || token.IsCanceled())
        co_return;
    if (userId == _userId)
        ShowStatus(*status);
    _onStatusChanged.Publish({userId, *status});
}

} // namespace Zav
