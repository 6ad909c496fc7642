/*
 * Fills a popup with the jackets of the given songs and a message naming the attempted action,
 * then waits until it is closed. The rows must not be null, as they are dereferenced unchecked.
 */
#include "client/ui/music/MedleyNotOwnedPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::MedleyNotOwnedPopup)

namespace Zav {

Task<> MedleyNotOwnedPopup::ShowAsync(std::vector<MusicMaster::Row> musics, GameText buttonName) {
    using Zarodor::Extensions::ZipExecute;
    // Read once, so that jackets and texts are chosen for the same moment.
    const DateTime now = DateTimeHelper::Now();
    SetTitle(Format(DefinedGameTextType::SetlistError, std::string(buttonName)));
    ZipExecute(musics, _musicImages, [&](const MusicMaster::Row& music, const Ptr<RawImage>& image) {
        image->gameObject().SetActive(true);
        BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(now)), *image).Forget();
    });
    ZipExecute(musics, _musicsTexts, [&](const MusicMaster::Row& music, const Ptr<Label>& text) {
        // The text appears only for songs without unlock information at this time.
        text->gameObject().SetActive(!music->HasUnlockInfo(now));
    });
    _infoText->SetText(Format(DefinedGameTextType::CannotDueToHavingNotOwnedMusic, std::string(buttonName)));
    // Calls the inherited overload without arguments. Waiting for the hide afterwards makes the
    // task last until the popup closes.
    co_await ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
