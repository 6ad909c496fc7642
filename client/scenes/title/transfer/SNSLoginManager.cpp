/*
 * Links the account to a sign-in provider or transfers it to this device through such a link. A
 * provider's manager signs in either natively or through the browser; the browser's result comes
 * back as a deep link, which is polled while a popup is open. If the sign-in was started before a
 * restart, its result goes straight to OnCallbackFromAuthBrowserAsync. A transfer, or a link that
 * replaces another one, then passes through TransferConfirmationPopup, and the transaction key
 * from the server is used only after the player has accepted.
 */
#include "client/scenes/title/transfer/SNSLoginManager.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/api/StatusCodeMessageHelper.h"
#include "client/api/filters/ErrorHandlingFilter.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/account/LoginSaveData.h"
#include "engine/core/Finally.h"
#include "engine/device/OtherPrograms.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/services/ITransferService.h"

COMPONENT(Zav::TransferConfirmationPopup)

namespace Zav {
namespace {

ITransferService Service() { return ApiClient::Create<ITransferService>(); }

} // namespace

// ---- confirmation

Task<> TransferConfirmationPopup::ConfirmAsync(TransferUserInfo account, bool isOverwriteRegister,
                                               std::function<Task<>()> commit) {
    auto popup = co_await PopupCreator::CreateAsync<TransferConfirmationPopup>();
    // Taken before the popup is shown, so that the result can still be awaited after the popup is
    // destroyed. OnDestroy cancels it, which ends the wait below.
    const Completion<> accepted = popup->AcceptTransferTask();
    co_await popup->ShowAsync(account.Name, account.Level, isOverwriteRegister);
    // The captures of a coroutine lambda live in the closure and not in the coroutine's frame, so
    // the closure has to exist until the coroutine ends; hence Hold.
    const auto commitOnceAccepted = [=](Held) -> Task<> {
        co_await accepted;
        co_await commit();
    };
    // The popup stays open while commit runs, and is hidden after success, failure and
    // cancellation alike. It is null here if it has already been destroyed.
    co_await Finally(engine::Hold(commitOnceAccepted), [popup] { return popup ? popup->HideAsync() : Done(); });
}

Task<> TransferConfirmationPopup::ShowAsync(std::string userName, int level, bool isOverwriteRegister) {
    using Text = DefinedGameTextType;
    SetTitle(isOverwriteRegister ? Text::OverwriteRegisterAccount : Text::TransferAccount);
    _description->SetText(
        ToText(isOverwriteRegister ? Text::OverwriteRegisterAccountConfirm : Text::TransferAccountConfirm));
    _userName->SetText(std::move(userName));
    _level->SetText(std::to_string(level));

    auto cancel = co_await AddCancelButtonAsync();
    cancel->Button().OnClick().Subscribe([this] { _taskSource.SetCanceled(); });
    // Overwriting takes the danger button, as it replaces an existing link.
    auto accept = co_await (isOverwriteRegister ? AddDangerButtonAsync() : AddBottomButtonAsync(true));
    accept->SetText(ToText(isOverwriteRegister ? Text::OverwriteRegister : Text::DoTransfer));
    AddSE(accept->Button().OnClick()).Subscribe([this] { _taskSource.Set(); });
    co_await ZavPopupContentBase::ShowAsync();
}

Task<std::string> ShowTransferConfirmationPopup(TransferUserInfo userInfo) {
    // The commit step returns no value, so the token leaves it through this shared string. If the
    // player declines, ConfirmAsync throws and the string is never returned.
    auto token = std::make_shared<std::string>();
    auto transfer = [token, key = userInfo.TransactionKey] {
        return Hold([token, key](Held) -> Task<> {
            *token = co_await Service().TransferAsync(key);
            // The server sends the token only once, so it is stored before anything else can fail.
            LoginSaveData::ReplaceAccount(*token);
        });
    };
    co_await TransferConfirmationPopup::ConfirmAsync(userInfo, false, transfer);
    co_return *token;
}

Task<> SNSLoginManagerBase::ShowRegisterOverwriteConfirmationPopup(TransferUserInfo userInfo) {
    return TransferConfirmationPopup::ConfirmAsync(userInfo, true, [key = userInfo.TransactionKey] {
        return Hold([key](Held) -> Task<> { co_await Service().ContinueRegisterTransferAsync(key); });
    });
}

// ---- base class

std::string SNSLoginManagerBase::DisplayName() const { return Zarodor::Helpers::EnumHelper::GetName(TransferType()); }

// With isContinueByAppQuit, continueData must be set; value() throws std::bad_optional_access
// otherwise.
Task<> SNSLoginManagerBase::DoRegisterAsync(bool isContinueByAppQuit, std::optional<SNSDeepLinkData> continueData) {
    if (isContinueByAppQuit)
        co_await OnCallbackFromAuthBrowserAsync(ActionType::Register, continueData.value());
    else
        co_await RegisterAsync();
}

Task<std::string> SNSLoginManagerBase::DoTransferAsync(bool isContinueByAppQuit,
                                                       std::optional<SNSDeepLinkData> continueData) {
    if (isContinueByAppQuit)
        co_return co_await OnCallbackFromAuthBrowserAsync(ActionType::Transfer, continueData.value());
    co_return co_await TransferAsync();
}

Task<> SNSLoginManagerBase::CancelResisterAsync() { return Service().DeregisterTransferAsync(TransferType()); }

Task<std::string> SNSLoginManagerBase::ShowAuthBrowserAsync(ActionType action) {
    // Declining ends the flow before a URL is requested from the server.
    if (!co_await Popup().ShowOkCancelPopupAsync(Format(DefinedGameTextType::SNSAuthByBrowserConfirm, DisplayName())))
        throw OperationCanceled();
    auto request = action == ActionType::Register ? Service().GetRegisterRequestUrlAsync(TransferType())
                                                  : Service().GetTransferRequestUrlAsync(TransferType());
    const std::string url = co_await request;
    const SNSDeepLinkData result = co_await WaitForBrowserAsync(action, url);
    co_return co_await OnCallbackFromAuthBrowserAsync(action, result);
}

Task<SNSDeepLinkData> SNSLoginManagerBase::WaitForBrowserAsync(ActionType action, std::string url) {
    // Cancels the source of the previous wait and puts a new one in its place. The earlier loop
    // holds its own token, so it sees the cancellation, while the token taken next belongs to this
    // wait alone.
    std::exchange(_waiting, {}).Cancel();
    const CancellationToken token = _waiting.Token();
    DeepLinkManager::SNSDeepLinkData(); // discards the late result of an abandoned sign-in
    // From now on only the result of this sign-in is accepted.
    DeepLinkManager::BeginSignIn(TransferType(), action == ActionType::Register);

    auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(DefinedGameTextType::Confirm);
    popup->SetOutSideInteractable(false); // the click that activates the game's window again must not cancel
    co_await popup->AddTextAsync(Format(DefinedGameTextType::PleaseDoSNSAuthByBrowser, DisplayName()));
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
    // The browser opens last, when the result is already expected and the popup is there to cancel
    // the wait.
    OtherPrograms::Open(url);

    std::optional<SNSDeepLinkData> result;
    // Ends when the player closes the popup, a newer sign-in cancels the token, or the result
    // arrives. The result is read last because reading also removes it: a wait that has ended must
    // not take the result of a newer one.
    while (popup && !token.IsCanceled() && !(result = DeepLinkManager::SNSDeepLinkData()))
        co_await NextFrame();
    // An open popup means that the result arrived or a newer sign-in took over, so it is only
    // hidden. If it is gone, the player gave up, and a late result must no longer be accepted.
    // With a cancelled token this is skipped, since CancelSignIn would then end the newer sign-in.
    if (popup)
        co_await popup->HideAsync();
    else if (!token.IsCanceled())
        DeepLinkManager::CancelSignIn();
    if (!result)
        throw OperationCanceled();
    co_return *result;
}

Task<std::string> SNSLoginManagerBase::OnCallbackFromAuthBrowserAsync(ActionType action, SNSDeepLinkData data) {
    // TransferFlows::TryAsync is such a caller: it shows nothing for these codes, so without the
    // replacement the player would see no error at all.
    if (data.StatusCode != 0) {
        // Callers assume that errors of this type were shown by the API filter, but this one did not pass it. So a
        // general code is used instead.
        const int code =
            ErrorHandlingFilter::Shows(data.StatusCode) ? int(ApiStatusCode::TransferAuthorizeFailed) : data.StatusCode;
        throw RpcException(code, StatusCodeMessageHelper::GetMessage(code));
    }
    if (action == ActionType::Transfer)
        co_return co_await RequestTransferByBrowserAsync(data.SNSTransferData[0]);
    // Overwrite information is present only if the player still has to confirm. Otherwise there is
    // nothing left to do, and the empty string stands for no token.
    if (data.RegisterOverwriteUserInfo)
        co_await ShowRegisterOverwriteConfirmationPopup(*data.RegisterOverwriteUserInfo);
    co_return std::string();
}

// The key from the deep link only looks up the account. The confirmed transfer uses the key in the
// user information that the server returns.
Task<std::string> SNSLoginManagerBase::RequestTransferByBrowserAsync(std::string transactionKey) {
    const auto found =
        co_await Service().GetTransferUserInfoByTokenAsync(transactionKey, LoginSaveData::Instance().Token());
    co_return co_await ShowTransferConfirmationPopup(found);
}

// ---- providers

Task<> TwitterLoginManager::RegisterAsync() { co_await ShowAuthBrowserAsync(ActionType::Register); }

// The members are initialized in the order of their declaration, so _lifetime has to stay declared
// before _host. The callback captures a copy of the source instead of this, and so does not need
// the manager to exist when the host is destroyed.
AppleLoginManager::AppleLoginManager(Component& host)
    : _host(host.DestroyToken().OnCancel([lifetime = _lifetime] { lifetime.Cancel(); })) {}

Task<> AppleLoginManager::RegisterAsync() {
    const auto request = co_await Service().CreateAppleRegisterRequestAsync();
    if (co_await LoginAuthByAppleFramework(request))
        co_await RequestRegisterByAppleAuthServiceAsync();
    else
        co_await ShowAuthBrowserAsync(ActionType::Register);
}

Task<std::string> AppleLoginManager::TransferAsync() {
    const auto request = co_await Service().CreateAppleTransferRequestAsync();
    if (co_await LoginAuthByAppleFramework(request))
        co_return co_await RequestTransferByAppleAuthServiceAsync();
    co_return co_await ShowAuthBrowserAsync(ActionType::Transfer);
}

// A failed native sign-in throws instead of returning false, so it does not fall back to the
// browser.
Task<bool> AppleLoginManager::LoginAuthByAppleFramework(TransferAppleAuthData request) {
    if (request.DisableAppleFramework || !Native)
        co_return false;
    // Kept because the server needs the same nonce again, together with the identity token.
    _nonce = request.Nonce;
    _identityToken = co_await Native(_nonce, _lifetime.Token());
    co_return true;
}

Task<> AppleLoginManager::RequestRegisterByAppleAuthServiceAsync() {
    const auto other = co_await Service().RegisterFromAppleAuthServiceAsync(_nonce, IdentityToken());
    // An empty key means that the link is complete. Otherwise the server has found another
    // account, and the player has to confirm the overwrite.
    if (!other.TransactionKey.empty())
        co_await ShowRegisterOverwriteConfirmationPopup(other);
}

Task<std::string> AppleLoginManager::RequestTransferByAppleAuthServiceAsync() {
    const auto found = co_await Service().GetTransferUserInfoByAppleAuthServiceAsync(_nonce, IdentityToken(),
                                                                                     LoginSaveData::Instance().Token());
    co_return co_await ShowTransferConfirmationPopup(found);
}

} // namespace Zav
