/*
 * Shows the suggested songs with name and jacket, then waits for the player to choose between
 * cancel and OK.
 */
#include "client/scenes/medley/MedleyAutoMixConfirmPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::MedleyAutoMixConfirmPopup)

namespace Zav {

Task<bool> MedleyAutoMixConfirmPopup::ShowAsync(std::vector<MusicMaster::Row> musics) {
    SetTitle(DefinedGameTextType::AutoMix);
    for (size_t i = 0; i < std::min({musics.size(), _jackets.size(), _texts.size()}); ++i) {
        // An empty position gets an empty name, and its jacket is left as it is.
        _texts[i]->SetText(musics[i] ? musics[i]->Name : "");
        if (musics[i])
            co_await BindAsync(
                TextureCache::Instance().GetOrLoadAsync(musics[i]->GetTexturePath(DateTimeHelper::Now())),
                *_jackets[i]);
    }
    const auto cancel = co_await AddCancelButtonAsync(), ok = co_await AddOKButtonAsync(true);
    // The answer is the button's index in this list: 0 for cancel, 1 for OK.
    co_return co_await AskAsync({cancel->Button(), ok->Button()}) == 1;
}

} // namespace Zav
