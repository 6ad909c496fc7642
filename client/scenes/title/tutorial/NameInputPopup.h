#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/ZavInputField.h"

namespace Zav {

/// Asks a new player for a name. It closes only when the server has accepted the name.
class NameInputPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup is closed.
    Task<> ShowAsync() override;
    bool PressBackKey() override { return false; }

    FIELDS(_inputField)

  private:
    Task<> DecideAsync();

    Ptr<ZavInputField> _inputField;
};

} // namespace Zav
