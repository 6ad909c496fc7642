/*
 * Holds the steps shared by the transfer popups: resuming a browser sign-in after a restart,
 * turning errors into messages, finishing a transfer and filtering typed codes and passwords.
 * ResumeSignInAsync picks the manager for the deep link and runs the rest through TryAsync.
 */
#include "client/scenes/title/transfer/TransferFlows.h"

#include "client/api/StatusCodeMessageHelper.h"
#include "client/api/filters/ErrorHandlingFilter.h"
#include "client/app/popups/Popup.h"
#include "client/scenes/title/TitlePresenter.h"
#include "client/scenes/title/transfer/SNSLoginManager.h"
#include "client/ui/controls/InputFieldAttention.h"
#include "engine/core/Text.h"

namespace Zav {
namespace {

Task<> ContinueSignInAsync(std::shared_ptr<SNSLoginManagerBase> manager, SNSDeepLinkData link) {
    if (link.IsRegister()) {
        co_await manager->DoRegisterAsync(true, link);
        co_await Popup().ShowOkPopupAsync(
            Format(DefinedGameTextType::SNSIssueTransferCompleted, manager->DisplayName()));
    } else {
        co_await manager->DoTransferAsync(true, link);
        co_await TransferFlows::ShowTransferDonePopupAsync();
    }
}

} // namespace

Task<> TransferFlows::ResumeSignInAsync(SNSDeepLinkData link, Ptr<Component> host) {
    std::shared_ptr<SNSLoginManagerBase> manager;
    if (link.Target == TransferType::Apple)
        manager = std::make_shared<AppleLoginManager>(*host);
    else if (link.Target == TransferType::Twitter)
        manager = std::make_shared<TwitterLoginManager>();
    else
        co_return;
    // Disposes the manager on each way out from here, including an exception.
    const Disposing disposing = Disposable([manager] { manager->Dispose(); });
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ContinueSNSTransferConfirm);
    co_await TryAsync(ContinueSignInAsync(manager, link), manager->DisplayName());
}

// Returns true only if the step completed. Exceptions other than the two types below, such as
// OperationCanceled, pass on to the caller.
Task<bool> TransferFlows::TryAsync(Task<> step, std::string provider, DefinedGameTextType nativeFailure) {
    std::string message;
    try {
        co_await step;
        co_return true;
    } catch (const AppleLoginFailureException& failure) {
        message = Format(nativeFailure, failure.Code);
    } catch (const RpcException& failure) {
        // The API filter has already shown this error, so a second popup would repeat it.
        if (ErrorHandlingFilter::Shows(failure.StatusCode()))
            co_return false;
        if (!failure.Is(ApiStatusCode::TransferUserNotFound))
            message = StatusCodeMessageHelper::GetMessage(failure.StatusCode());
        else if (provider.empty()) // the status has no message for transfer codes
            message = StatusCodeMessageHelper::GetMessage(int(ApiStatusCode::TransferCodeNotFound));
        else
            message = Format(DefinedGameTextType::SNSTransferUserNotFound, provider);
    }
    // Shown after the handlers because C++ does not allow co_await inside a catch block.
    co_await Popup(DefinedGameTextType::Error).ShowOkPopupAsync(message);
    co_return false;
}

Task<> TransferFlows::ShowTransferDonePopupAsync(std::function<void()> beforeLeaving) {
    co_await Popup(DefinedGameTextType::TransferCompleted)
        .ShowOkPopupAsync(DefinedGameTextType::TransferCompletedAndRebootApp);
    // Runs after the player has confirmed, but before the title scene is loaded again.
    if (beforeLeaving)
        beforeLeaving();
    SceneManager::LoadSceneAsync<TitlePresenter>().Forget();
}

void TransferFlows::LimitToAlphanumerics(InputField& input, const GameText& name, int maxLength, int minLength) {
    InputFieldAttention::Set(input, name, maxLength, minLength);
    input.OnChanged().Subscribe([field = Ptr<InputField>(input), maxLength](std::string text) {
        // Comes before the filter, which would otherwise remove full-width letters and digits as
        // non-ASCII.
        text = ToHalfWidth(text);
        // Removes invalid characters before applying the limit, so that a code pasted with spaces or dashes is
        // complete.
        std::erase_if(text, [](unsigned char c) { return c > 127 || !std::isalnum(c); });
        // With a limit of 5, AB-12 34 becomes AB1234 and then AB123; cutting first would leave
        // only AB12. Only ASCII is left here, so the cut cannot split a character.
        text = text.substr(0, size_t(maxLength));
        // Set silently, so that the correction does not call this handler again.
        if (text != field->Text())
            field->SetTextSilently(text);
    });
}

} // namespace Zav
