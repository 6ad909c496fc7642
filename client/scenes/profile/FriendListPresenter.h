#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class FriendListManager;
class NumberBadge;
struct FriendListOpenContext;

/// The player's friends and the requests in both directions.
class FriendListPresenter : public StandardSceneBase {
  public:
    using FriendListOpenContext = Zav::FriendListOpenContext;

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<FriendListOpenContext> context);

    /// Opens the list of friends.
    static Task<> LoadAsync();

    MORE_FIELDS(StandardSceneBase, _manager, _friendRequestBadge)

  private:
    void UpdateRequestBadge();

    Ptr<FriendListManager> _manager;
    Ptr<NumberBadge> _friendRequestBadge;
};

} // namespace Zav
