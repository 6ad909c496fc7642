#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/title/transfer/TransferFlows.h"

namespace Zav {

class SNSLoginManagerBase;
class Tab;
class TitleMenuPopup;

/// Transfers an account to this device, by code and password or through a sign-in provider.
class TransferPopup : public ZavPopupContentBase {
  public:
    using TabType = TransferTabType;

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open. `menuPopup` is closed after a transfer.
    Task<> ShowAsync(Ptr<TitleMenuPopup> menuPopup);

    DECLARE_FIELDS

  private:
    void UpdateUI();
    Task<> TransferByCodeAsync();
    Task<> InitializeSNSTransferAsync(std::shared_ptr<SNSLoginManagerBase> snsLoginManager);
    Task<> ShowTransferDonePopupAsync();

    Ptr<Tab> _tab;
    std::vector<Ptr<GameObject>> _tabContents;
    Ptr<InputField> _transferCodeInput, _passwordInput;
    Ptr<Button> _signInWithAppleButton, _twitterButton;

    TabType _currentTabType = TabType::SNS;
    Ptr<ButtonElement> _decideButton;
    Ptr<TitleMenuPopup> _menuPopup;
};

} // namespace Zav
