#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Asks the player to wait while rewards are being collected. It has no button: the caller must hide it, also after a
/// failure.
class WaitingProcessPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _waitingMessageText)

  private:
    Ptr<Label> _waitingMessageText;
};

} // namespace Zav
