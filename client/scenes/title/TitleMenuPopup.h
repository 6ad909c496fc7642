#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

/// What a player may need before logging in: help, licences, credits, and moving, recovering or deleting the account.
class TitleMenuPopup : public ZavPopupContentBase {
  public:
    /// Opens only when the server answers.
    Task<> ShowAsync() override;
    /// Fires once the server has deleted the account, which is after this popup was destroyed.
    const Stream<>& OnDeleteAccount() const { return _onDeleteAccount; }

    /// The address of the review survey for this player; empty when the server has none.
    static Task<std::string> GetSurveyUrlAsync();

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
