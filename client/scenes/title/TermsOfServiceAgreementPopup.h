#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

class TextLinkNotifier;

/// Kept for the records of older versions. The server's status decides.
struct TermsOfServiceAgreementSaveData : Zarodor::SaveData::SaveData<TermsOfServiceAgreementSaveData> {
    bool IsAgree = false;

    FIELDS(IsAgree)
};

/// Asks for the player's agreement to the terms of service.
class TermsOfServiceAgreementPopup : public ZavPopupContentBase {
  public:
    /// Whether the account has agreed. Asks the player if it has not, and tells the server the answer.
    static Task<bool> ConfirmAsync();
    /// The address for "terms_of_service", "privacy_policy" or "personal_information"; empty for any other id.
    static std::string GetURL(std::string_view linkId);

    /// Any way out other than the agree button counts as a refusal.
    Task<bool> ConfirmInternalAsync();

    DECLARE_FIELDS

  private:
    Ptr<TextLinkNotifier> _linkedText;
    Ptr<Toggle> _toggle;
};

} // namespace Zav
