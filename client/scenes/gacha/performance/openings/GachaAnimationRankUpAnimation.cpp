/*
 * Tints a thunder image and its sparks, either from lists by rarity id or from a given hue, and
 * plays them together. Choose the colours before PlayAsync, which emits the sparks at once.
 */
#include "client/scenes/gacha/performance/openings/GachaAnimationRankUpAnimation.h"

COMPONENT(Zav::GachaAnimationRankUpAnimation)

namespace Zav {

void GachaAnimationRankUpAnimation::SetLook(float thunderHueShift, Color particleColor) {
    // Only the hue is replaced; the other two components keep their values.
    Vector3 hsb = _rankUpThunder->Hsb();
    hsb.x = thunderHueShift;
    _rankUpThunder->SetHsb(hsb);
    _particle->SetStartColor(particleColor);
}

void GachaAnimationRankUpAnimation::SetRarity(int rarityId) {
    SetLook(_thunderHueShifts.at(size_t(rarityId)), _particleColors.at(size_t(rarityId)));
}

void GachaAnimationRankUpAnimation::SetColor(float targetThunderHue, Color particleColor) {
    constexpr float PictureHue = 240; // the hue of the thunder's texture
    // The shift leads from the target to the picture's hue: 0.25 gives 240 - 90 = 150 degrees, and
    // 0.75 gives -30.
    SetLook(PictureHue - targetThunderHue * 360, particleColor);
}

Task<> GachaAnimationRankUpAnimation::PlayAsync(CancellationToken token) {
    constexpr int Sparks = 300;
    Task<> play = GachaAnimationCommonPlayable::PlayAsync(std::move(token)); // this also activates the object
    _particle->Emit(Sparks);
    return play;
}

} // namespace Zav
