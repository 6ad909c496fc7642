/*
 * Presents a song by rewinding the animation, filling in title and jacket, and then playing it
 * until it stops. A play counter keeps overlapping calls from hiding each other's display.
 */
#include "client/live/stage/intro/MedleySongNameAnimation.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::MedleySongNameAnimation)

namespace Zav {

Task<> MedleySongNameAnimation::PlayAsync(MusicMaster::Row master) {
    Initialize();
    SetInfo(*master);
    return PlayAnimation();
}

void MedleySongNameAnimation::Initialize() {
    gameObject().SetActive(true);
    RewindAndStop(*_songNameAnimation);
}

void MedleySongNameAnimation::SetInfo(const MusicMaster& master) {
    _musicName->SetText(master.GetNameOrHiddenString(DateTimeHelper::Now()));
    // Loads in the background, so the animation starts without waiting for the jacket.
    BindAsync(TextureCache::Instance().GetOrLoadAsync(master.GetTexturePath(DateTimeHelper::Now(), true)),
              *_jacketImage, DestroyToken())
        .Forget();
}

Task<> MedleySongNameAnimation::PlayAnimation() {
    const CancellationToken token = DestroyToken();
    const int play = ++_playCount;
    _songNameAnimation->Play();
    co_await _songNameAnimation->WaitUntilStopped(token);
    // If a second call raises the count from 1 to 2, the first one resumes with 1 and leaves the
    // object visible for the second.
    if (play == _playCount)
        gameObject().SetActive(false);
}

} // namespace Zav
