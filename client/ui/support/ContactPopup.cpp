/*
 * Prepares mails to support and hands them to the player's mail program. Both popups share one
 * form, which unlocks its send button while the privacy policy is accepted and then calls the
 * function it was given. That function builds the text from the player's id and device data and
 * opens a mailto link, so the player still has to send the mail.
 */
#include "client/ui/support/ContactPopup.h"

#include "client/ApplicationVersion.h"
#include "client/api/ApiClient.h"
#include "client/app/links/LegalPages.h"
#include "client/app/links/TextLinkNotifier.h"
#include "client/app/reports/ErrorLogSaveData.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/account/LoginSaveData.h"
#include "engine/device/OtherPrograms.h"
#include "engine/net/PercentEncoding.h"
#include "engine/scene/AssetStore.h"
#include "engine/storage/Preferences.h"

COMPONENT(Zav::ContactPopup)
COMPONENT(Zav::RecoveryRequestPopup)

namespace Zav {
namespace {

// Keeps the support address in a built-in asset, which is loaded when a mail is opened.
struct SupportConfig : Asset {
    std::string MailAddress;
    FIELDS(MailAddress)
};

} // namespace

Task<> SupportMailPopupBase::ShowFormAsync(GameText title, std::function<void()> openMail) {
    SetTitle(std::move(title));
    co_await AddCancelButtonAsync();
    const Ptr<Button> send = (co_await AddCloseButtonAsync(DefinedGameTextType::ContactMailButton, true))->Button();
    send->OnClick().Subscribe(std::move(openMail));
    // Locked from the start, so the mail can't be opened before the toggle reports consent.
    // Withdrawing it locks the button again.
    send->SetInteractable(false);
    AddSE(_privacyPolicy->OnClickLink()).Subscribe([](const std::string& id) {
        OtherPrograms::Open(GetLegalPageUrl(id));
    });
    _privacyPolicyToggle->OnChanged().Subscribe([send](bool isOn) {
        SoundPlayer::SE().Play(isOn ? OutgameSE::OK : OutgameSE::Cancel);
        send->SetInteractable(isOn);
    });
    co_await ZavPopupContentBase::ShowAsync();
}

void ContactPopup::OpenMail(GameText subject, GameText bodyFormat, bool isSendErrorLog) {
    std::string playerId = LoginSaveData::Instance().PlayerId();
    // Without a stored id, as can happen before a login, a placeholder text fills the gap in the
    // mail.
    if (playerId.empty())
        playerId = ToText(DefinedGameTextType::ContactMailNoPlayerID);
    const DeviceRequest device = ApiClient::DeviceRequest();
    std::string body = Format(std::string(bodyFormat), std::string(subject), playerId, device.DeviceModel,
                              device.OSVersionString, ApplicationVersion);
    // Added after formatting, so braces in the log can't be taken for placeholders.
    if (isSendErrorLog)
        body += "\n" + ToText(DefinedGameTextType::ContactMailLog) + "\n" +
                Preferences::GetText(ErrorLogSaveData::SaveDataKey());
    const std::string address = AssetStore::BuiltIn()->Load<SupportConfig>("settings/Support")->MailAddress;
    // Subject and body need encoding, since an "&" or a line break in them would otherwise break
    // up the link.
    OtherPrograms::Open("mailto:" + address + "?subject=" + PercentEncode(subject) + "&body=" + PercentEncode(body));
}

Task<> ContactPopup::ShowAsync(GameText subject) {
    // The subject is copied, because the button is pressed after this method has returned. The
    // toggle for the log is read at that moment, so its last state counts.
    return ShowFormAsync(DefinedGameTextType::ContactMailTitle, [this, subject] {
        OpenMail(subject, DefinedGameTextType::ContactMailBody, _errorLogToggle->IsOn());
    });
}

Task<> RecoveryRequestPopup::ShowAsync() {
    return ShowFormAsync(DefinedGameTextType::RecoveryMailTitle, [] {
        ContactPopup::OpenMail(DefinedGameTextType::RecoveryMailTitle, DefinedGameTextType::RecoveryMailBody, false);
    });
}

} // namespace Zav
