/*
 * Lets the player prepare a transfer, either by linking a sign-in provider or by creating a code
 * with a password. IssueTransferPopup keeps the last status from the server, and draws itself and
 * both provider sections from it. A section runs its link or unlink step through
 * TransferFlows::TryAsync and then calls back, which makes the popup request the status again.
 * Typing and changing tabs only redraw from the stored status. A new code is handed to
 * TransferCodeIssuedPopup, and the status is requested again after that popup has closed.
 */
#include "client/scenes/title/transfer/IssueTransferPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/title/transfer/SNSLoginManager.h"
#include "client/ui/controls/Tab.h"
#include "engine/device/Clipboard.h"
#include "shared/services/ITransferService.h"

COMPONENT(Zav::IssueTransferAppleElement)
COMPONENT(Zav::IssueTransferTwitterElement)
COMPONENT(Zav::TransferCodeIssuedPopup)
COMPONENT(Zav::IssueTransferPopup)

namespace Zav {

// ---- sign-in providers

void IssueTransferElement::Bind(Button& registerButton, std::shared_ptr<SNSLoginManagerBase> manager,
                                std::function<void()> cbUpdateUI) {
    _manager = std::move(manager);
    _onChanged = std::move(cbUpdateUI);
    AddSE(registerButton.OnClick()).Subscribe([this] { RunAsync(LinkAsync()).Forget(); });
    AddSE(_cancelRegisterButton->OnClick()).Subscribe([this] { RunAsync(UnlinkAsync()).Forget(); });
}

// An entry with an empty id counts as not linked, just like a missing entry. The returned pointer
// refers to the string inside transferStatus, so use it before that status is replaced.
const std::string* IssueTransferElement::ShowStatus(const TransferStatus& transferStatus, Button& registerButton) {
    const auto link = transferStatus.ServiceIds.find(_manager->TransferType());
    const bool isLinked = link != transferStatus.ServiceIds.end() && !link->second.empty();
    registerButton.gameObject().SetActive(!isLinked);
    _description->SetActive(!isLinked);
    _cancelRegisterButton->gameObject().SetActive(isLinked);
    _cancelDescription->SetActive(isLinked);
    return isLinked ? &link->second : nullptr;
}

Task<> IssueTransferElement::LinkAsync() {
    co_await _manager->DoRegisterAsync();
    co_await Popup().ShowOkPopupAsync(Format(DefinedGameTextType::SNSIssueTransferCompleted, _manager->DisplayName()));
}

Task<> IssueTransferElement::UnlinkAsync() {
    co_await _manager->CancelResisterAsync();
    co_await Popup().ShowOkPopupAsync(Format(DefinedGameTextType::SNSIssueTransferCanceled, _manager->DisplayName()));
}

// TryAsync shows the known errors, so the callback runs after success and failure alike. It does
// not catch OperationCanceled, which leaves this coroutine before the callback.
Task<> IssueTransferElement::RunAsync(Task<> step) {
    co_await TransferFlows::TryAsync(std::move(step), _manager->DisplayName(),
                                     DefinedGameTextType::AppleIssueTransferFailed);
    // The section can be destroyed while a sign-in is pending, and the callback uses the popup
    // that owns it.
    if (IsAlive())
        _onChanged();
}

void IssueTransferAppleElement::Initialize(std::function<void()> cbUpdateUI) {
    // The manager gets this component as its host, so that closing the popup also ends a native
    // sign-in.
    Bind(*_signInWithAppleButton, std::make_shared<AppleLoginManager>(*this), std::move(cbUpdateUI));
}

void IssueTransferTwitterElement::Initialize(std::function<void()> cbUpdateUI) {
    Bind(*_registerButton, std::make_shared<TwitterLoginManager>(), std::move(cbUpdateUI));
}

void IssueTransferTwitterElement::UpdateUI(const TransferStatus& transferStatus) {
    const std::string* name = ShowStatus(transferStatus, *_registerButton);
    _userName->transform().Parent()->gameObject().SetActive(name != nullptr);
    if (name)
        _userName->SetText(Format(DefinedGameTextType::IssuedTwitterUserName, *name));
}

// ---- transfer code

Task<> TransferCodeIssuedPopup::ShowAsync(std::string transferCode, std::string password) {
    SetTitle(DefinedGameTextType::IssueTransferCodeComplete);
    SetOutSideInteractable(false); // the code cannot be shown again
    _transferCode->SetText(transferCode);
    _password->SetText(password);
    // The handler keeps its own copies of both strings, because it is used after this coroutine
    // has completed and its parameters are gone.
    AddSE(_copyCodeButton->OnClick()).Subscribe([transferCode, password] {
        Clipboard::SetText(Format(DefinedGameTextType::TransferCodeCopy, transferCode, password));
        Popup().ShowOkPopupAsync(DefinedGameTextType::TransferCodeCopyCompleted).Forget();
    });
    co_await AddOKButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

// ---- the popup

DEFINE_FIELDS(IssueTransferPopup, _tab, _tabContents, _passwordInput, _passwordLimitation, _inputCodePanel,
              _codeRevokingConfirmPanel, _apple, _twitter)

Task<> IssueTransferPopup::ShowAsync() {
    // Comes first, so that a failed request throws before any part of the popup is built.
    co_await RequestCheckTransferAlreadyIssuedAsync();
    SetTitle(DefinedGameTextType::TransferData);
    SetContentWidth(992);
    co_await InitializeInputCodeAsync();
    // Linking and unlinking change the account on the server, so the stored status is outdated and
    // has to be requested again.
    const auto refresh = [this] { UpdateUIAsync(true).Forget(); };
    _apple->Initialize(refresh);
    _twitter->Initialize(refresh);

    const Toggles tabs = _tab->Create<TabType>();
    OnSelectChanged(tabs).Subscribe([this](int index) {
        // The index is converted directly, so the order of the tabs has to match the values of
        // TabType.
        _currentTabType = TabType(index);
        UpdateUIAsync(false).Forget();
    });
    SetTabContent(tabs, false, _tabContents);
    co_await ZavPopupContentBase::ShowAsync();
}

Task<> IssueTransferPopup::RequestCheckTransferAlreadyIssuedAsync() {
    _transferStatus = co_await ApiClient::Create<ITransferService>().GetTransferStatusAsync();
}

// Has to run before the first UpdateUIAsync, which uses the button created here without a null
// check.
Task<> IssueTransferPopup::InitializeInputCodeAsync() {
    constexpr int Shortest = TransferConsts::TransferPasswordMinLength;
    constexpr int Longest = TransferConsts::TransferPasswordMaxLength;
    co_await AddCancelButtonAsync();
    _decideCodeButton = co_await AddBottomButtonAsync(true);
    AddSE(_decideCodeButton->Button().OnClick()).Subscribe([this] { DecideAsync().Forget(); });
    _passwordLimitation->SetText(Format(DefinedGameTextType::PasswordLimitation, Shortest, Longest));
    TransferFlows::LimitToAlphanumerics(*_passwordInput, DefinedGameTextType::Password, Longest, Shortest);
    _passwordInput->OnChanged().Subscribe([this] { UpdateUIAsync(false).Forget(); });
}

// Checks only the lower limit, since the input filter already cuts the text at the upper one. The
// size is in bytes, which equals the number of characters because the filter leaves only ASCII
// letters and digits.
bool IssueTransferPopup::IsActiveInputCodeButton() const {
    return std::ssize(_passwordInput->Text()) >= TransferConsts::TransferPasswordMinLength;
}

Task<> IssueTransferPopup::UpdateUIAsync(bool requestCheckApi) {
    if (requestCheckApi)
        co_await RequestCheckTransferAlreadyIssuedAsync();
    // The popup may have been closed during the request.
    if (!IsAlive())
        co_return;
    const bool isIssued = _transferStatus.IsCodeIssued;
    _inputCodePanel->SetActive(!isIssued);
    _codeRevokingConfirmPanel->SetActive(isIssued);
    _decideCodeButton->gameObject().SetActive(_currentTabType == TabType::InputCode);
    _decideCodeButton->SetText(ToText(isIssued ? DefinedGameTextType::Reissue : DefinedGameTextType::Decide));
    // While a code exists, the button only leads back to the password input, so it does not depend
    // on the password. Afterwards it needs a password of the minimum length.
    _decideCodeButton->Button().SetInteractable(isIssued || IsActiveInputCodeButton());
    _apple->UpdateUI(_transferStatus);
    _twitter->UpdateUI(_transferStatus);
}

// Takes two presses if a code already exists: the first returns to the password input, the second
// creates the new code. Without an existing code, the first press creates it.
Task<> IssueTransferPopup::DecideAsync() {
    if (_transferStatus.IsCodeIssued) {
        _transferStatus.IsCodeIssued = false; // the old code stays valid until a new one is created
        _passwordInput->SetTextSilently("");
        // Must not request the status here: the server would still report the old code as issued,
        // and the popup would return to the confirmation panel.
        co_await UpdateUIAsync(false);
        co_return;
    }
    // Copied before the request, so that the popup with the code shows the password that was sent,
    // even if the input changes meanwhile.
    const std::string password = _passwordInput->Text();
    const std::string code =
        co_await ApiClient::Create<ITransferService>().CreateTransferCodeAsync(password, TransferType::Code);
    co_await ShowPopupAndWaitAsync<TransferCodeIssuedPopup>(code, password);
    if (IsAlive())
        co_await UpdateUIAsync(true);
}

} // namespace Zav
