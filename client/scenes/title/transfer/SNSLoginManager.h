#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/Transfer.h"

// Links the account to a sign-in provider, and transfers it through such a link.

namespace Zav {

/// Shows the account that the server found, and asks whether to continue with it.
class TransferConfirmationPopup : public ZavPopupContentBase {
  public:
    /// Shows the popup, and runs `commit` when the player accepts. The popup is closed when this completes or fails.
    /// Throws `OperationCanceled` when the player declines.
    static Task<> ConfirmAsync(TransferUserInfo account, bool isOverwriteRegister, std::function<Task<>()> commit);

    /// Completes when the popup is open.
    Task<> ShowAsync(std::string userName, int level, bool isOverwriteRegister);
    /// Completes when the player accepts, and leaves the popup open. Cancelled when the popup is closed in any other
    /// way.
    Completion<> AcceptTransferTask() const { return _taskSource; }
    void OnDestroy() override { _taskSource.SetCanceled(); }

    FIELDS(_userName, _level, _description)

  private:
    Ptr<Label> _userName, _level, _description;
    Completion<> _taskSource;
};

/// The operations for one provider. They throw `OperationCanceled` when the player cancels, and an `RpcException` when
/// the server or its sign-in page refuses; the caller shows the errors. Create it by `std::make_shared`.
class SNSLoginManagerBase : public Retained {
  public:
    virtual Shared::TransferType TransferType() const = 0;
    /// The provider's name for display.
    std::string DisplayName() const;

    /// Links the current account. With `isContinueByAppQuit`, `continueData` is the result of a sign-in that was
    /// started before the game was restarted.
    Task<> DoRegisterAsync(bool isContinueByAppQuit = false, std::optional<SNSDeepLinkData> continueData = {});
    /// Transfers the linked account to this device, and returns its new login token.
    Task<std::string> DoTransferAsync(bool isContinueByAppQuit = false,
                                      std::optional<SNSDeepLinkData> continueData = {});
    /// Removes the link.
    Task<> CancelResisterAsync();
    virtual void Dispose() {}

  protected:
    enum class ActionType { None, Register, Transfer };

    virtual Task<> RegisterAsync() = 0;
    virtual Task<std::string> TransferAsync() = 0;

    /// Opens the provider's sign-in page in the system's browser, and handles the result. Returns the token of a
    /// transfer.
    Task<std::string> ShowAuthBrowserAsync(ActionType action);
    static Task<> ShowRegisterOverwriteConfirmationPopup(TransferUserInfo userInfo);

  private:
    Task<SNSDeepLinkData> WaitForBrowserAsync(ActionType action, std::string url);
    static Task<std::string> OnCallbackFromAuthBrowserAsync(ActionType action, SNSDeepLinkData data);
    static Task<std::string> RequestTransferByBrowserAsync(std::string transactionKey);

    CancellationSource _waiting; ///< a new sign-in ends the previous wait
};

/// Asks whether to transfer the account that the server found, and returns its new login token.
Task<std::string> ShowTransferConfirmationPopup(TransferUserInfo userInfo);

class TwitterLoginManager final : public SNSLoginManagerBase {
  public:
    Shared::TransferType TransferType() const override { return Shared::TransferType::Twitter; }

  protected:
    Task<> RegisterAsync() override;
    Task<std::string> TransferAsync() override { return ShowAuthBrowserAsync(ActionType::Transfer); }
};

/// Thrown when a native sign-in has failed.
class AppleLoginFailureException : public Error {
  public:
    explicit AppleLoginFailureException(int code)
        : Error("the native sign-in failed with code " + std::to_string(code)), Code(code) {}

    int Code;
};

/// Uses the platform's native sign-in if there is one and the server allows it, and otherwise the browser.
class AppleLoginManager final : public SNSLoginManagerBase {
  public:
    /// Signs in with the server's nonce and returns the identity token, or throws `AppleLoginFailureException`. The
    /// token is cancelled when the sign-in is no longer awaited.
    using NativeSignIn = std::function<Task<std::string>(std::string nonce, CancellationToken token)>;
    /// Set by a platform that has a native client. The desktop has none.
    static inline NativeSignIn Native;

    /// A native sign-in is cancelled when `host`, the component that owns this manager, is destroyed.
    explicit AppleLoginManager(Component& host);

    Shared::TransferType TransferType() const override { return Shared::TransferType::Apple; }
    /// The token of the last native sign-in; empty without one.
    const std::string& IdentityToken() const { return _identityToken; }
    void Dispose() override { _lifetime.Cancel(); }

  protected:
    Task<> RegisterAsync() override;
    Task<std::string> TransferAsync() override;

  private:
    /// Returns false when the browser has to be used instead.
    Task<bool> LoginAuthByAppleFramework(TransferAppleAuthData request);
    Task<> RequestRegisterByAppleAuthServiceAsync();
    Task<std::string> RequestTransferByAppleAuthServiceAsync();

    std::string _nonce, _identityToken;
    CancellationSource _lifetime;
    CancellationToken::Registration _host;
};

} // namespace Zav
