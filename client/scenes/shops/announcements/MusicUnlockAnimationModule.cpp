/*
 * Plays the unlocking of a song as a fixed sequence: a first scene, a tap, a second scene, then
 * the release animation with the song's jacket and a last tap. PlayAsync runs the whole sequence
 * and shows one object at a time by switching game objects on and off.
 */
#include "client/scenes/shops/announcements/MusicUnlockAnimationModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/scenes/shops/announcements/NewReleaseViews.h"
#include "engine/input/Touches.h"
#include "framework/extensions/PlaybackExtensions.h"

namespace Zav {
namespace {

Task<> WaitForTouchAsync(CancellationToken token) { co_await Until(&Touches::WentDown, token); }

Task<> PlaySceneAsync(Ptr<TimelineDirector> scene) {
    scene->gameObject().SetActive(true);
    co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*scene);
}

} // namespace

Task<> MusicUnlockAnimationModule::PlayAsync(MusicMaster::Row music) {
    const CancellationToken token = DestroyToken();
    SoundPlayer::BGM().Stop();
    // Requested before the first scene and awaited after the second, so that the picture can load
    // while the player watches.
    Task<std::shared_ptr<Texture>> jacket =
        TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now()));
    SoundPlayer::SE().Play(OutgameSE::MusicUnlockTap1);
    co_await PlaySceneAsync(_animations.at(0));
    // The wait starts when the scene has finished, so touches made during the scene do not skip
    // ahead.
    co_await WaitForTouchAsync(token);
    _animations.at(0)->gameObject().SetActive(false);
    SoundPlayer::SE().Stop();
    SoundPlayer::SE().Play(OutgameSE::OK);
    SoundPlayer::SE().Play(OutgameSE::MusicUnlockTap2);
    co_await PlaySceneAsync(_animations.at(1));
    _animations.at(1)->gameObject().SetActive(false);
    _releaseAnimation->gameObject().SetActive(true);
    // If the jacket is still loading, the release animation starts later.
    const auto texture = co_await jacket;
    co_await _releaseAnimation->PlayAsync(music, texture);
    co_await WaitForTouchAsync(token);
}

class MusicUnlockAnimationDebugStarter : public ZavDebugStarter<MusicUnlockAnimationModule> {
  protected:
    Task<> InitializeAsync(MusicUnlockAnimationModule& module) override {
        module.PlayAsync(*MusicMaster::GetList().begin()).Forget();
        return Done();
    }
};

} // namespace Zav

COMPONENT(Zav::MusicUnlockAnimationModule)
COMPONENT(Zav::MusicUnlockAnimationDebugStarter)
