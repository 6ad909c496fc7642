#include "client/live/stage/intro/MedleySongNameAnimation.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::MedleySongNameAnimation)

namespace Zav {

Task<> MedleySongNameAnimation::PlayAsync(MusicMaster::Row master) {
    const CancellationToken token = DestroyToken();
    const int play = ++_playCount;
    gameObject().SetActive(true);
    RewindAndStop(*_songNameAnimation);
    _musicName->SetText(master->GetNameOrHiddenString(DateTimeHelper::Now()));
    BindAsync(TextureCache::Instance().GetOrLoadAsync(master->GetTexturePath(DateTimeHelper::Now(), true)),
              *_jacketImage, token)
        .Forget();
    _songNameAnimation->Play();
    co_await _songNameAnimation->WaitUntilStopped(token);
    if (play == _playCount)
        gameObject().SetActive(false);
}

} // namespace Zav
