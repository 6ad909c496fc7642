/*
 * Shows a bus with the character of one card while the pin warps. InitializeAsync loads the
 * pictures of the bus and both poses, and has to finish before PlayWarpEffectAsync can show them.
 * During the ride the timeline itself calls SetGoodFace to change the pose, and the skip button
 * moves the timeline forward.
 */
#include "client/scenes/sugoroku/board/SugorokuWarpBus.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::SugorokuWarpBus)
ANIMATION_EVENT(Zav::SugorokuWarpBus, SetGoodFace)

namespace Zav {

void SugorokuWarpBus::Awake() {
    _warpTimeline->gameObject().SetActive(false);
    _skipButton->gameObject().SetActive(false);
    // A tap never rewinds: at 2.0 seconds it jumps to 5.95, at 6.3 it stays at 6.3.
    _skipButton->OnClick().Subscribe([this] { _warpTimeline->SetTime(std::max(_warpTimeline->Time(), WarpSkipTime)); });
}

Task<> SugorokuWarpBus::InitializeAsync(int cardId) {
    const auto card = Player::Data()->Cards().at(cardId);
    const int characterId = card->Master()->Character()->CharacterId();
    const auto bind = [&](const char* path, RawImage& image) {
        return BindAsync(TextureCache::Instance().GetOrLoadAsync(Format(path, characterId)), image);
    };
    // Both sides load at the same time. The character id fills three digits, so 7 becomes 007 in
    // the path.
    co_await WhenAll(bind("ondemand/sugoroku/sugoroku_warp_bus/warp_bus_{0:000}_front.png", *_busFrontImage),
                     bind("ondemand/sugoroku/sugoroku_warp_bus/warp_bus_{0:000}_side.png", *_busSideImage));
    // The size comes from the texture, so this has to wait until both are bound.
    _busFrontImage->SetNativeSize();
    _busSideImage->SetNativeSize();
    _normalPoseTexture = co_await LoadSDImageAsync(*card, Card::SDPose::Normal, true);
    _goodPoseTexture = co_await LoadSDImageAsync(*card, Card::SDPose::Good, true);
}

Task<> SugorokuWarpBus::PlayWarpEffectAsync() {
    // The walk blocks input during a warp; without this the skip button would get no taps.
    const auto release = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    // Also hides the bus when the playback is broken off. The bus may be destroyed by then, hence
    // the check.
    const Disposing hide = Disposable([bus = Ptr<SugorokuWarpBus>(*this)] {
        if (!bus)
            return;
        bus->_warpTimeline->gameObject().SetActive(false);
        bus->_skipButton->gameObject().SetActive(false);
    });
    // The previous ride may have ended with the good face.
    ShowPose(_normalPoseTexture);
    _warpTimeline->gameObject().SetActive(true);
    _skipButton->gameObject().SetActive(true);
    AndroidBackKey::RegisterClickCallbackWhileShown(_skipButton);
    co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*_warpTimeline);
}

void SugorokuWarpBus::SetGoodFace() { ShowPose(_goodPoseTexture); }

void SugorokuWarpBus::ShowPose(const std::shared_ptr<Texture>& pose) {
    _characterImage->SetTexture(pose);
    _characterImage->SetNativeSize();
}

} // namespace Zav
