/*
 * Runs a popup that moves an account by code and password or by a sign-in. Opening it connects the
 * buttons, fields and tabs, and UpdateUI derives the state of the buttons from the current tab and
 * the typed text. Both kinds of transfer run inside TransferFlows::TryAsync, which reports a
 * refusal by the server. Both end by hiding this popup and telling the player that the transfer is
 * done, which also closes the title menu if one was passed.
 */
#include "client/scenes/title/transfer/TransferPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/account/LoginSaveData.h"
#include "client/scenes/title/TitleMenuPopup.h"
#include "client/scenes/title/transfer/SNSLoginManager.h"
#include "client/ui/controls/Tab.h"
#include "shared/services/ITransferService.h"

COMPONENT(Zav::TransferPopup)

namespace Zav {

DEFINE_FIELDS(TransferPopup, _tab, _tabContents, _transferCodeInput, _passwordInput, _signInWithAppleButton,
              _twitterButton)

Task<> TransferPopup::ShowAsync(Ptr<TitleMenuPopup> menuPopup) {
    _menuPopup = menuPopup;
    SetTitle(DefinedGameTextType::TransferData);
    SetContentWidth(992);
    SetOutSideInteractable(false); // an accidental tap would discard the input
    co_await AddCancelButtonAsync();
    _decideButton = co_await AddBottomButtonAsync(true);
    _decideButton->SetText(ToText(DefinedGameTextType::Decide));
    AddSE(_decideButton->Button().OnClick()).Subscribe([this] {
        TransferFlows::TryAsync(TransferByCodeAsync()).Forget();
    });

    TransferFlows::LimitToAlphanumerics(*_transferCodeInput, DefinedGameTextType::TransferCode,
                                        TransferConsts::TransferCodeLength, 0);
    TransferFlows::LimitToAlphanumerics(*_passwordInput, DefinedGameTextType::Password,
                                        TransferConsts::TransferPasswordMaxLength,
                                        TransferConsts::TransferPasswordMinLength);
    for (const auto& input : {_transferCodeInput, _passwordInput})
        input->OnChanged().Subscribe([this] { UpdateUI(); });

    // Each click handler shares ownership of its manager, so the manager lives as long as the
    // subscription.
    auto bind = [this](Button& button, std::shared_ptr<SNSLoginManagerBase> manager) {
        AddSE(button.OnClick()).Subscribe([this, manager] {
            TransferFlows::TryAsync(InitializeSNSTransferAsync(manager), manager->DisplayName()).Forget();
        });
    };
    bind(*_signInWithAppleButton, std::make_shared<AppleLoginManager>(*this));
    bind(*_twitterButton, std::make_shared<TwitterLoginManager>());

    const Toggles tabs = _tab->Create<TabType>();
    OnSelectChanged(tabs).Subscribe([this](int index) {
        // The index is cast straight to the enum, so the tabs must keep the order of
        // TransferTabType: 0 is SNS and 1 is InputCode.
        _currentTabType = TabType(index);
        UpdateUI();
    });
    SetTabContent(tabs, false, _tabContents);
    co_await ZavPopupContentBase::ShowAsync();
}

void TransferPopup::UpdateUI() {
    _signInWithAppleButton->gameObject().SetActive(_currentTabType == TabType::SNS);
    _decideButton->gameObject().SetActive(_currentTabType == TabType::InputCode);
    // The code must have exactly its full length, while the password only needs its minimum. One
    // character too few in either keeps the button disabled.
    _decideButton->Button().SetInteractable(
        std::ssize(_transferCodeInput->Text()) == TransferConsts::TransferCodeLength &&
        std::ssize(_passwordInput->Text()) >= TransferConsts::TransferPasswordMinLength);
}

Task<> TransferPopup::TransferByCodeAsync() {
    // If the server refuses the code, the exception leaves here, before the popup is hidden, and
    // the player can correct the input.
    const TransferUserInfo found = co_await ApiClient::Create<ITransferService>().GetTransferUserInfoByCodeAsync(
        _transferCodeInput->Text(), _passwordInput->Text(), LoginSaveData::Instance().Token());
    co_await HideAsync();
    co_await ShowTransferConfirmationPopup(found);
    ShowTransferDonePopupAsync().Forget();
}

Task<> TransferPopup::InitializeSNSTransferAsync(std::shared_ptr<SNSLoginManagerBase> snsLoginManager) {
    co_await snsLoginManager->DoTransferAsync();
    // The sign-in can outlast the popup, so the popup is hidden only if it still exists.
    if (IsAlive())
        co_await HideAsync();
    ShowTransferDonePopupAsync().Forget();
}

Task<> TransferPopup::ShowTransferDonePopupAsync() {
    return TransferFlows::ShowTransferDonePopupAsync([menu = _menuPopup] {
        if (menu)
            menu->HideAsync().Forget();
    });
}

} // namespace Zav
