#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

class TextLinkNotifier;

/// Only kept to read the records of older versions. The server's status is used instead.
struct TermsOfServiceAgreementSaveData : Zarodor::SaveData::SaveData<TermsOfServiceAgreementSaveData> {
    bool IsAgree = false;

    FIELDS(IsAgree)
};

/// Asks the player to agree to the terms of service.
class TermsOfServiceAgreementPopup : public ZavPopupContentBase {
  public:
    /// Returns whether the account has agreed. If not, asks the player and sends the answer to the server.
    static Task<bool> ConfirmAsync();
    /// The URL for "terms_of_service", "privacy_policy" or "personal_information"; empty for any other id.
    static std::string GetURL(std::string_view linkId);

    /// Closing the popup without the agree button counts as a refusal.
    Task<bool> ConfirmInternalAsync();

    DECLARE_FIELDS

  private:
    Ptr<TextLinkNotifier> _linkedText;
    Ptr<Toggle> _toggle;
};

} // namespace Zav
