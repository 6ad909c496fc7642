#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/ZavInputField.h"

namespace Zav {

/// Asks a new player for a name. Only a name that the server accepts closes it.
class NameInputPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup is gone.
    Task<> ShowAsync() override;
    bool PressBackKey() override { return false; }

    FIELDS(_inputField)

  private:
    Task<> DecideAsync();

    Ptr<ZavInputField> _inputField;
};

} // namespace Zav
