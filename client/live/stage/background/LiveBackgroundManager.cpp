/*
 * Chooses and shows the still picture behind the lanes, or hides it when the club is selected.
 * `InitializeAsync` takes the brightness and the kind of picture from the options; jackets and
 * cards both go through `ShowAsync`, which lets only the newest request change the image.
 */
#include "client/live/stage/background/LiveBackgroundManager.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/live/LiveMode.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"

COMPONENT(Zav::LiveBackgroundManager)

namespace Zav {
namespace {

/// The profile card, or else a favourite, or the first card of the deck. Null when there is none.
std::shared_ptr<Card> ChooseCard(const LiveStartInfo& info) {
    const UserProfile& profile = *Player::Data()->Profile;
    if (profile.ProfileCard)
        return profile.ProfileCard;
    for (const auto& favorite : profile.FavoriteCards)
        if (favorite)
            return favorite;
    return info.Mode().GetLeader(info);
}

} // namespace

Task<> LiveBackgroundManager::InitializeAsync(std::shared_ptr<const LiveStartInfo> startInfo) {
    using enum LiveBackgroundFixedDisplayMode;
    const Option& option = Option::Current();
    const int index = option.LiveBackgroundFixedDisplayIndex;
    // The cast turns a negative index into a huge one, so this check catches it too.
    if (size_t(index) >= option.LiveBackgroundBrightnesses.size())
        throw Error(Format("there is no live background {0}", index));
    SetBrightness(option.LiveBackgroundBrightnesses[size_t(index)]);

    const auto mode = LiveBackgroundFixedDisplayMode(index);
    if (mode == Club)
        _parent->SetActive(false);
    else if (mode == MusicJacket)
        co_await LoadMusicJacketAsync(startInfo->Charts.front()->Master->Music());
    else if (const auto card = ChooseCard(*startInfo))
        co_await ShowAsync(LoadCardImageAsync(*card));
}

Task<> LiveBackgroundManager::LoadMusicJacketAsync(MusicMaster::Row musicMaster) {
    return ShowAsync(
        TextureCache::Instance().GetOrLoadAsync(musicMaster->GetTexturePath(DateTimeHelper::Now(), false, false)));
}

/// Keeps the previous image until the new one is loaded, so that no loading effect appears behind a song.
Task<> LiveBackgroundManager::ShowAsync(Task<std::shared_ptr<Texture>> picture) {
    // Each load gets its own number. If load 1 finishes after load 2 has started, 1 no longer
    // equals `_loadCount` and its picture is dropped. A failed load leaves the old picture in
    // place, and the object itself may be gone after the wait.
    const int load = ++_loadCount;
    const auto texture = co_await std::move(picture);
    if (!texture || !IsAlive() || load != _loadCount)
        co_return;
    _backgroundImage->SetTexture(texture);
    FitAspectRatio();
}

void LiveBackgroundManager::FitAspectRatio() {
    // The ratio is width divided by height: a picture of 1024 by 512 gives 2.
    if (const auto& texture = _backgroundImage->Texture())
        _fitter->SetAspectRatio(texture->Size().x / texture->Size().y);
}

} // namespace Zav
