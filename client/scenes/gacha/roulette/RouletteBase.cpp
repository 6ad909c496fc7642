/*
 * Runs the wheel from the opening clip to the player's last tap. `SpinAsync` plays the stage clips
 * in order, and between them takes the angle of each frame from a `RouletteSpin`. Hiding the
 * panel, by the close button or the back key, is what ends the waits for the player.
 */
#include "client/scenes/gacha/roulette/RouletteBase.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/gacha/roulette/RouletteSpin.h"
#include "engine/input/Touches.h"
#include "framework/input/InputBlockController.h"

namespace Zav {

Task<> RouletteBase::InitializeAsync() {
    return BindAsync(TextureCache::Instance().GetOrLoadAsync("ondemand/gacha/roulette/LuckyRoulette_Bg.jpg"),
                     *_background, DestroyToken());
}

void RouletteBase::Start() {
    AddSE(_closeButton->OnClick(), OutgameSE::Cancel).Subscribe([this] { gameObject().SetActive(false); });
}

void RouletteBase::OnEnable() {
    // The first function handles the back key as a tap on the close button. The second turns true
    // once the panel is destroyed or inactive. Both hold a `Ptr` instead of `this`, because they
    // may outlive the panel.
    AndroidBackKey::RegisterCallback(
        [self = Ptr<RouletteBase>(*this)] { return AndroidBackKey::TryClick(*self->_closeButton); },
        [self = Ptr<RouletteBase>(*this)] { return !self || !self->IsActiveAndEnabled(); });
}

Task<> RouletteBase::PlayStageAsync(Stage stage) { return _animation->PlayAsync(int(stage), DestroyToken()); }

Task<> RouletteBase::WaitUntilClosedAsync() {
    co_await While([this] { return IsOpen(); }, DestroyToken());
}

Task<> RouletteBase::SpinAsync(float targetRate, bool isBigHit) {
    const CancellationToken destroyed = DestroyToken();
    // `RouletteSpin` counts from 0, so the disk must start there as well, whatever the previous
    // spin left.
    _disk->SetLocalEulerAngles({});
    bool isStarted = false; // the player may tap while the panel is still opening
    const Disposing listening = _spinButton->OnClick().Subscribe([&] { isStarted = true; });
    co_await PlayStageAsync(Stage::Opening);
    co_await Until([&] { return isStarted || !IsOpen(); }, destroyed);
    if (!IsOpen())
        co_return;

    // Not awaited, because the clip has to run alongside the loop that turns the disk.
    PlayStageAsync(Stage::Spin).Forget();
    SoundPlayer::SE().Play(OutgameSE::RouletteSpinStart);
    {
        // Lasts until the end of this scope, so the player cannot interrupt the spin or the
        // reveal. It must be released before the wait for a tap below.
        const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
        for (RouletteSpin spin(targetRate); spin.Step();) {
            _disk->SetLocalEulerAngles({0, 0, spin.Angle()});
            if (spin.HasTicked())
                SoundPlayer::SE().Play(OutgameSE::RouletteSpin);
            co_await NextFrame(destroyed);
        }
        SoundPlayer::SE().Play(isBigHit ? OutgameSE::RouletteConfirm1 : OutgameSE::RouletteConfirm2);
        co_await PlayStageAsync(Stage::Reveal);
    }
    co_await Until([this] { return Touches::WentDown() || !IsOpen(); }, destroyed);
}

} // namespace Zav
