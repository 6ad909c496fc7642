#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/FriendProfile.h"

namespace Zav {

/// What the opener of a friend list wants done.
struct FriendListContext {
    /// A friend was chosen.
    std::function<Task<>(int64_t userId)> OnSelectedAsync;
    /// Prepares the button that chooses a friend, in place of the usual friend buttons.
    std::function<void(Button&, const FriendProfile&)> UpdateSelectButton;
    /// A friend's profile was opened.
    std::function<void()> OnLoadUserProfile;
    int TargetMusicId = 0; ///< of the song that the choice is about
    /// A request was accepted or declined.
    std::function<void()> OnHandledFriendRequest;
};

/// Asks for one of the player's friends.
class FriendSelectPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup has closed.
    Task<> ShowAsync(FriendListContext /*context*/) {
        _popup->gameObject().Destroy();
        NotBuilt("the choice of a friend");
    }

  private:
    using ZavPopupContentBase::ShowAsync;
};

} // namespace Zav
