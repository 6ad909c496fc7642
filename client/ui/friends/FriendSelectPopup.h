#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/friends/FriendList.h"

namespace Zav {

/// Lets the player select one of their friends. The caller sets the title.
class FriendSelectPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup has closed.
    Task<> ShowAsync(FriendListContext context);

    MORE_FIELDS(ZavPopupContentBase, _manager)

  private:
    Ptr<FriendListManager> _manager;
};

} // namespace Zav
