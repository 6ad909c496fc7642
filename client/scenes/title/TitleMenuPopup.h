#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

/// The functions available before login: help, licences, credits, and transferring, recovering or deleting the account.
class TitleMenuPopup : public ZavPopupContentBase {
  public:
    /// Throws if the server cannot be reached.
    Task<> ShowAsync() override;
    /// Fires when the server has deleted the account. The popup has been destroyed by then.
    const Stream<>& OnDeleteAccount() const { return _onDeleteAccount; }

    FIELDS(_contactButton, _licenseButton, _transferButton, _recoveryRequestButton, _deleteUserAccountButton,
           _creditButton)

  private:
    Task<> ShowHelpAsync();
    Task<> ShowCreditsAsync();
    Task<> DeleteAccountAsync();

    Ptr<Button> _contactButton, _licenseButton, _transferButton, _recoveryRequestButton, _deleteUserAccountButton,
        _creditButton;
    Subject<> _onDeleteAccount;
};

} // namespace Zav
