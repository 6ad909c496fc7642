#include "client/scenes/title/TermsOfServiceAgreementPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/links/LegalPages.h"
#include "client/app/links/TextLinkNotifier.h"
#include "client/app/sound/SoundExtensions.h"
#include "engine/device/OtherPrograms.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::TermsOfServiceAgreementPopup)
TYPE_NAME(Zav::TermsOfServiceAgreementSaveData)

namespace Zav {

DEFINE_FIELDS(TermsOfServiceAgreementPopup, _linkedText, _toggle)

Task<bool> TermsOfServiceAgreementPopup::ConfirmAsync() {
    auto service = ApiClient::Create<IUserService>();
    if (co_await service.GetTermsOfServiceAgreementStatus())
        co_return true;
    auto popup = co_await PopupCreator::CreateAsync<TermsOfServiceAgreementPopup>();
    const bool isAgreed = co_await popup->ConfirmInternalAsync();
    co_await service.UpdateTermsOfServiceAgreementStatus(isAgreed);
    co_return isAgreed;
}

std::string TermsOfServiceAgreementPopup::GetURL(std::string_view linkId) { return GetLegalPageUrl(linkId); }

Task<bool> TermsOfServiceAgreementPopup::ConfirmInternalAsync() {
    SetTitle("Before you come aboard");
    co_await AddCancelButtonAsync();
    const Ptr<Button> agree = (co_await AddCloseButtonAsync(DefinedGameTextType::Agree, true))->Button();
    agree->SetInteractable(false);
    SetOutSideInteractable(false); // so that a repeated tap from the title does not press a button

    AddSE(_linkedText->OnClickLink()).Subscribe([](const std::string& id) { OtherPrograms::Open(GetURL(id)); });
    _toggle->OnChanged().Subscribe([agree](bool isOn) {
        SoundPlayer::SE().Play(isOn ? OutgameSE::OK : OutgameSE::Cancel);
        agree->SetInteractable(isOn);
    });
    const std::vector buttons{agree};
    co_return (co_await AskAsync(buttons)).has_value();
}

} // namespace Zav
