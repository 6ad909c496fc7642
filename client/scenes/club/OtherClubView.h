/*
 * Holds the controls of another player's club, which Initialize fills and connects, and which
 * InvokeSendLikeAsync updates after a like.
 */
#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Shared {
struct UserClubResponse;
}

namespace Zav {

class MedleyView;
class NumberBadge;
class ProfileView;

/// The controls in another player's club.
class OtherClubView : public Component {
  public:
    // `isSharedSetList` is only passed on to the medley view.
    void Initialize(std::shared_ptr<const UserClubResponse> data, bool isSharedSetList);

    FIELDS(_visitButton, _likeButton, _likeDoneImage, _ownLikeListButton, _ownLikeListBadge, _shopButton,
           _guestBookButton, _itemListButton, _profile, _medleyView)

  private:
    Task<> InvokeSendLikeAsync(int64_t userId);

    Ptr<Button> _visitButton, _likeButton, _ownLikeListButton, _shopButton, _guestBookButton, _itemListButton;
    // Takes the place of _likeButton once the like has been sent.
    Ptr<GameObject> _likeDoneImage;
    Ptr<NumberBadge> _ownLikeListBadge;
    Ptr<ProfileView> _profile;
    Ptr<MedleyView> _medleyView;
};

} // namespace Zav
