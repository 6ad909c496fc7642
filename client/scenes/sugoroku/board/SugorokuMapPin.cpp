/*
 * Dresses the pin with a card's pictures and plays its growth animation. InitializeAsync loads the
 * textures that both the idle figure and the cheering one use. ParameterUpAnimationAsync swaps the
 * first for the second and swaps them back at the end.
 */
#include "client/scenes/sugoroku/board/SugorokuMapPin.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/GameText.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/SugorokuHelper.h"
#include "engine/input/Touches.h"

COMPONENT(Zav::SugorokuMapPin)

namespace Zav {

Task<> SugorokuMapPin::InitializeAsync(int cardId) {
    _growthAnimation->gameObject().SetActive(false);
    const auto card = Player::Data()->Cards().at(cardId);
    // The normal pose is loaded once and its texture shared with the growth animation, so this has
    // to finish before the next line reads it.
    co_await BindAsync(LoadSDImageAsync(*card, Card::SDPose::Normal, true), *_pinImage);
    _sdNormalImage->SetTexture(_pinImage->Texture());
    co_await BindAsync(LoadSDImageAsync(*card, Card::SDPose::Good, true), *_sdGoodImage);
    // The native size comes from the texture, so it is set after all of them are there.
    for (const auto& image : {_pinImage, _sdNormalImage, _sdGoodImage})
        image->SetNativeSize();
    _normalAnimation->Play("Idle");
}

Task<> SugorokuMapPin::ParameterUpAnimationAsync(SugorokuBlockType blockType, int upValue, bool isGrowthBonus) {
    // Runs however the coroutine ends, so the pin does not stay hidden. The pin itself may be
    // destroyed by then, hence the check.
    const Disposing showPin = Disposable([pin = Ptr<SugorokuMapPin>(*this)] {
        if (!pin)
            return;
        pin->_growthAnimation->gameObject().SetActive(false);
        pin->_pinImage->gameObject().SetActive(true);
        pin->_normalAnimation->Play("Idle");
    });
    _pinImage->gameObject().SetActive(false);
    _bonusBubble->SetActive(isGrowthBonus);
    // An upValue of 125 is shown as +1.25.
    _growthText->SetText(Format(DefinedGameTextType::TotalPowerUpText, Format("+{0:0.00}", upValue / 100.0)));
    _growthAnimation->gameObject().SetActive(true);
    _growthAnimation->Play();
    PlayPowerUpSE(blockType);
    const auto growth = _growthAnimation->GetState();
    // Looks for a touch once a frame. The first one in the first half jumps to the middle, so the
    // second half is still played; later touches change nothing.
    for (bool isShortened = false; _growthAnimation->IsPlaying(); co_await NextFrame())
        if (!isShortened && Touches::WentDown() && growth->NormalizedTime() < 0.5f) {
            growth->SetNormalizedTime(0.5f);
            isShortened = true;
        }
}

void SugorokuMapPin::PlayPowerUpSE(SugorokuBlockType blockType) {
    SoundPlayer::SE().Play(SugorokuHelper::IsVSLive(blockType)         ? OutgameSE::Growth_Big
                           : blockType == SugorokuBlockType::ShortLive ? OutgameSE::Growth_Middle
                                                                       : OutgameSE::Growth_Little);
}

} // namespace Zav
