#include "client/ui/friends/FriendSelectPopup.h"

COMPONENT(Zav::FriendSelectPopup)

namespace Zav {

Task<> FriendSelectPopup::ShowAsync(FriendListContext context) {
    co_await _manager->InitializeAsync(std::move(context), nullptr);
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
