#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "shared/player/Transfer.h"

// Linking the account to a sign-in provider, and taking it over through such a link.

namespace Zav {

/// Shows the account that the server found, and asks whether to go on with it.
class TransferConfirmationPopup : public ZavPopupContentBase {
  public:
    /// Shows the popup, and runs `commit` once the player accepts. The popup is gone when this ends, however it ends.
    /// Throws `OperationCanceled` when the player declines.
    static Task<> ConfirmAsync(TransferUserInfo account, bool isOverwriteRegister, std::function<Task<>()> commit);

    /// Completes when the popup has appeared.
    Task<> ShowAsync(std::string userName, int level, bool isOverwriteRegister);
    /// Set when the player accepts, which leaves the popup open. Cancelled when the popup goes in any other way.
    Completion<> AcceptTransferTask() const { return _taskSource; }
    void OnDestroy() override { _taskSource.SetCanceled(); }

    FIELDS(_userName, _level, _description)

  private:
    Ptr<Label> _userName, _level, _description;
    Completion<> _taskSource;
};

/// The operations with one provider. They throw `OperationCanceled` when the player backs out, and an `RpcException`
/// when the server or its sign-in page refuses; the caller words the errors. Hold it by `shared_ptr`.
class SNSLoginManagerBase : public Retained {
  public:
    virtual Shared::TransferType TransferType() const = 0;
    /// The provider's name as the player sees it.
    std::string DisplayName() const;

    /// Links the current account. With `isContinueByAppQuit`, `continueData` is the result of a sign-in that an earlier
    /// run of the game began.
    Task<> DoRegisterAsync(bool isContinueByAppQuit = false, std::optional<SNSDeepLinkData> continueData = {});
    /// Takes over the linked account, and returns its new login token.
    Task<std::string> DoTransferAsync(bool isContinueByAppQuit = false,
                                      std::optional<SNSDeepLinkData> continueData = {});
    /// Removes the link.
    Task<> CancelResisterAsync();
    virtual void Dispose() {}

  protected:
    enum class ActionType { None, Register, Transfer };

    virtual Task<> RegisterAsync() = 0;
    virtual Task<std::string> TransferAsync() = 0;

    /// Has the player sign in with the system's browser, and handles the result. Returns the token of a transfer.
    Task<std::string> ShowAuthBrowserAsync(ActionType action);
    static Task<> ShowRegisterOverwriteConfirmationPopup(TransferUserInfo userInfo);

  private:
    Task<SNSDeepLinkData> WaitForBrowserAsync(ActionType action, std::string url);
    static Task<std::string> OnCallbackFromAuthBrowserAsync(ActionType action, SNSDeepLinkData data);
    static Task<std::string> RequestTransferByBrowserAsync(std::string transactionKey);

    CancellationSource _waiting; ///< a new sign-in ends the previous wait
};

/// Asks whether to take over the account that the server found, and returns its new login token.
Task<std::string> ShowTransferConfirmationPopup(TransferUserInfo userInfo);

class TwitterLoginManager final : public SNSLoginManagerBase {
  public:
    Shared::TransferType TransferType() const override { return Shared::TransferType::Twitter; }

  protected:
    Task<> RegisterAsync() override;
    Task<std::string> TransferAsync() override { return ShowAuthBrowserAsync(ActionType::Transfer); }
};

/// A native sign-in failed.
class AppleLoginFailureException : public Error {
  public:
    explicit AppleLoginFailureException(int code)
        : Error("the native sign-in failed with code " + std::to_string(code)), Code(code) {}

    int Code;
};

/// Uses the platform's own sign-in where there is one and the server allows it, and otherwise the browser.
class AppleLoginManager final : public SNSLoginManagerBase {
  public:
    /// Signs in with the server's nonce and returns the identity token, or throws `AppleLoginFailureException`. The
    /// token is cancelled when the sign-in is no longer awaited.
    using NativeSignIn = std::function<Task<std::string>(std::string nonce, CancellationToken token)>;
    /// Set by a platform that has a native client. The desktop has none.
    static inline NativeSignIn Native;

    /// A native sign-in ends with `host`, the component that owns this manager.
    explicit AppleLoginManager(Component& host);

    Shared::TransferType TransferType() const override { return Shared::TransferType::Apple; }
    /// Of the last native sign-in; empty without one.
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
