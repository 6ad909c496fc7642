#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/title/transfer/TransferFlows.h"

namespace Zav {

class SNSLoginManagerBase;
class Tab;

/// A sign-in provider's section: the link status of the account, and the button to link or unlink it.
class IssueTransferElement : public Component {
  public:
    FIELDS(_description, _cancelDescription, _cancelRegisterButton)

  protected:
    void Bind(Button& registerButton, std::shared_ptr<SNSLoginManagerBase> manager, std::function<void()> cbUpdateUI);
    /// Returns the linked id, or null.
    const std::string* ShowStatus(const TransferStatus& transferStatus, Button& registerButton);

  private:
    Task<> LinkAsync();
    Task<> UnlinkAsync();
    Task<> RunAsync(Task<> step);

    Ptr<GameObject> _description, _cancelDescription;
    Ptr<Button> _cancelRegisterButton;
    std::shared_ptr<SNSLoginManagerBase> _manager;
    std::function<void()> _onChanged;
};

class IssueTransferAppleElement : public IssueTransferElement {
  public:
    /// `cbUpdateUI` runs after each attempt, unless it was cancelled.
    void Initialize(std::function<void()> cbUpdateUI);
    void UpdateUI(const TransferStatus& transferStatus) { ShowStatus(transferStatus, *_signInWithAppleButton); }

    MORE_FIELDS(IssueTransferElement, _signInWithAppleButton)

  private:
    Ptr<Button> _signInWithAppleButton;
};

class IssueTransferTwitterElement : public IssueTransferElement {
  public:
    /// `cbUpdateUI` runs after each attempt, unless it was cancelled.
    void Initialize(std::function<void()> cbUpdateUI);
    void UpdateUI(const TransferStatus& transferStatus);

    MORE_FIELDS(IssueTransferElement, _userName, _registerButton)

  private:
    Ptr<Label> _userName; ///< its parent is shown only while linked
    Ptr<Button> _registerButton;
};

/// Shows a new transfer code with its password. It cannot be shown again.
class TransferCodeIssuedPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup is open.
    Task<> ShowAsync(std::string transferCode, std::string password);

    FIELDS(_transferCode, _password, _copyCodeButton)

  private:
    Ptr<Label> _transferCode, _password;
    Ptr<Button> _copyCodeButton;
};

/// Prepares the transfer to another device: links the account to sign-in providers, or creates a transfer code.
class IssueTransferPopup : public ZavPopupContentBase {
  public:
    using TabType = TransferTabType;

    /// Throws if the server cannot be reached.
    Task<> ShowAsync() override;
    /// Updates the popup. With `requestCheckApi`, first requests the status from the server.
    Task<> UpdateUIAsync(bool requestCheckApi);
    Task<> RequestCheckTransferAlreadyIssuedAsync();
    Task<> InitializeInputCodeAsync();
    /// Whether the password is long enough.
    bool IsActiveInputCodeButton() const;

    DECLARE_FIELDS

  private:
    Task<> DecideAsync();

    Ptr<Tab> _tab;
    std::vector<Ptr<GameObject>> _tabContents;
    Ptr<InputField> _passwordInput;
    Ptr<Label> _passwordLimitation;
    Ptr<GameObject> _inputCodePanel, _codeRevokingConfirmPanel;
    Ptr<IssueTransferAppleElement> _apple;
    Ptr<IssueTransferTwitterElement> _twitter;

    TabType _currentTabType = TabType::SNS;
    Ptr<ButtonElement> _decideCodeButton;
    TransferStatus _transferStatus;
};

} // namespace Zav
