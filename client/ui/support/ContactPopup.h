#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

class TextLinkNotifier;

/// Base of the popups for writing a mail to support, which require that the player accepts the privacy policy.
class SupportMailPopupBase : public ZavPopupContentBase {
  public:
    MORE_FIELDS(ZavPopupContentBase, _privacyPolicy, _privacyPolicyToggle)

  protected:
    /// Completes when the popup is open. Its send button calls `openMail` and closes it.
    Task<> ShowFormAsync(GameText title, std::function<void()> openMail);

  private:
    Ptr<TextLinkNotifier> _privacyPolicy;
    Ptr<Toggle> _privacyPolicyToggle;
};

/// For a general inquiry, to which the player can attach the error log.
class ContactPopup : public SupportMailPopupBase {
  public:
    /// Opens a mail in the player's mail program. The arguments of `bodyFormat` are the subject, the player's id, the
    /// device model, the system's version and the game's version.
    static void OpenMail(GameText subject, GameText bodyFormat, bool isSendErrorLog);

    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(GameText subject);

    MORE_FIELDS(SupportMailPopupBase, _errorLogToggle)

  private:
    Ptr<Toggle> _errorLogToggle;
};

/// For a request to restore a lost account.
class RecoveryRequestPopup : public SupportMailPopupBase {
  public:
    Task<> ShowAsync() override;
};

} // namespace Zav
