#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class FriendListManager;
class NumberBadge;
struct FriendListOpenContext;

/// Lists the player's friends and the friend requests in both directions.
class FriendListPresenter : public StandardSceneBase {
  public:
    using FriendListOpenContext = Zav::FriendListOpenContext;

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<FriendListOpenContext> context);

    /// Opens the screen with the list of friends.
    static Task<> LoadAsync();

    MORE_FIELDS(StandardSceneBase, _manager, _friendRequestBadge)

  private:
    void UpdateRequestBadge();

    Ptr<FriendListManager> _manager;
    Ptr<NumberBadge> _friendRequestBadge;
};

} // namespace Zav
