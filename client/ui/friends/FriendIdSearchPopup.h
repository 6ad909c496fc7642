#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class ZavInputField;

/// Searches a user by player id.
class FriendIdSearchPopup : public ZavPopupContentBase {
  public:
    using OnFound = std::function<Task<>(int64_t userId)>;

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup has closed. The search continues after that.
    Task<> ShowAsync(OnFound onSearchTask);

    MORE_FIELDS(ZavPopupContentBase, _id, _idCopyButton, _myId)

  private:
    Ptr<ZavInputField> _id;
    Ptr<Button> _idCopyButton;
    Ptr<Label> _myId;
};

} // namespace Zav
