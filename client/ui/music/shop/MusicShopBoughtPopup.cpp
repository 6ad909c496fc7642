/*
 * Fills and opens the popup that follows a purchase, with texts and buttons in place before the
 * base class shows it.
 */
#include "client/ui/music/shop/MusicShopBoughtPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"

COMPONENT(Zav::MusicShopBoughtPopup)

namespace Zav {

Task<> MusicShopBoughtPopup::ShowAsync(MusicMaster::Row music, bool isFromExchangeShop) {
    SetTitle(DefinedGameTextType::PurchaseComplete);
    _infoText->SetText(ToText(DefinedGameTextType::Purchased));
    _musicTitleText->SetText(music->Name);
    // Not awaited, so a slow texture does not delay the popup. The token ends the binding if the
    // popup is destroyed first.
    BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())), *_musicJacket,
              DestroyToken())
        .Forget();
    co_await AddCloseButtonAsync(DefinedGameTextType::Close);
    if (isFromExchangeShop) {
        const auto live = co_await AddCloseButtonAsync(DefinedGameTextType::ToLive, true);
        // Captures only the id, so the handler does not depend on the popup.
        live->Button().OnClick().Subscribe([musicId = music->Id] {
            SingleMusicSelectPresenter::LoadSongsAsync({musicId}, ChartDifficulty::Easy).Forget();
        });
    }
    co_await ShowAsync();
}

} // namespace Zav
