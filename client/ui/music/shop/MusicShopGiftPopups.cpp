/*
 * Fills and opens the two popups of the gift flow: one asks for confirmation and offers a stamp,
 * the other shows sender and receiver while the gift is sent. The stamp picker is a module of its
 * own, whose selections reach _stampId through SetStamp. The Yes button hands that id to the
 * caller's callback, and a separate coroutine unloads the module when the popup is gone.
 */
#include "client/ui/music/shop/MusicShopGiftPopups.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/profile/ProfileView.h"
#include "client/ui/stamps/StampSelectModule.h"
#include "client/ui/stocks/StockElements.h"
#include "framework/extensions/StringExtensions.h"
#include "shared/masters/HonorMaster.h"

COMPONENT(Zav::MusicShopGiftConfirmPopup)
COMPONENT(Zav::MusicShopSendGiftPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

// Takes pointers instead of being a member, because it has to go on after the popup's end. The
// picker is tested since it may have disappeared in the meantime.
Task<> UnloadWithAsync(Ptr<ZavPopupContentBase> popup, Ptr<StampSelectModule> picker) {
    co_await Until([popup] { return !popup; });
    if (picker)
        co_await SceneManager::UnloadModuleAsync(picker);
}

} // namespace

Task<> MusicShopGiftConfirmPopup::ShowAsync(MusicMaster::Row music, StockMaster::Row stock, UserProfile profile,
                                            std::function<void(int)> onOkCallback) {
    SetTitle(Text::GiftPurchaseConfirm);
    _confirmText1->SetText(Format(Text::ConsumeItemsToPresentMusicConfirm1, stock->Name));
    _confirmText2->SetText(
        Format(Text::ConsumeItemsToPresentMusicConfirm2, Zarodor::Extensions::UnableRichText(profile.Nickname)));
    _musicNameText->SetText(music->Name);
    _profileView->SetData(profile, CardIcon::Settings::NoDetail);
    _profileView->OnLoadUserProfileClick().Subscribe([this] { HideAsync().Forget(); });
    _consumeElement->Render(*stock, stock->ConsumeAmount);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())), *_musicJacket,
              DestroyToken())
        .Forget();
    // Awaited before the buttons are added, so the popup does not open until the picker is ready.
    co_await AddStampPickerAsync();

    co_await AddCloseButtonAsync(Text::No);
    const auto yes = co_await AddCloseButtonAsync(Text::Yes, true);
    // Reads _stampId at the click, so the last selection counts, or 0 if there was none.
    yes->Button().OnClick().Subscribe([this, onOkCallback] { onOkCallback(_stampId); });
    co_await ShowAsync();
    PlayMarquee(*_musicNameText, music->Name, DestroyToken());
}

Task<> MusicShopGiftConfirmPopup::AddStampPickerAsync() {
    _stampImage->gameObject().SetActive(false);
    _stampDefaultImage->gameObject().SetActive(true);
    const Ptr<StampSelectModule> picker = co_await StampSelectModule::LoadAsync(true);
    // Started before the picker is set up, so that the module is also unloaded if a later step
    // fails.
    UnloadWithAsync(this, picker).Forget();
    picker->Initialize(true);
    picker->MoveButton(*_stampPlace);
    // The picker outlives the popup for a moment, so the subscription must end with the popup.
    picker->OnSelected().Subscribe([this](const StampMaster::Row& stamp) { SetStamp(stamp); }).AddTo(*this);
}

// A later selection replaces the earlier one. Nothing here returns to 0, so a stamp cannot be
// taken back.
void MusicShopGiftConfirmPopup::SetStamp(const StampMaster::Row& stamp) {
    _stampId = stamp->Id;
    SoundPlayer::PlayStamp(*stamp);
    _stampDefaultImage->gameObject().SetActive(false);
    _stampImage->gameObject().SetActive(true);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(stamp->GetTexturePath()), *_stampImage, DestroyToken()).Forget();
}

Task<> MusicShopSendGiftPopup::ShowAsync(UserProfile senderProfile, UserProfile receiverProfile) {
    SetTitle(Text::SendingGift);
    _senderProfileView->SetData(senderProfile, CardIcon::Settings::NoDetail);
    _receiverProfileView->SetData(receiverProfile, CardIcon::Settings::NoDetail);
    co_await ShowAsync();
}

} // namespace Zav
