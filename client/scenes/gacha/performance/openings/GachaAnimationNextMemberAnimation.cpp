/*
 * Dresses a stage in the look of a rarity, shows a silhouette on it, waits for a tap and then
 * raises the rarity with a thunder effect. SetRarity is the common step: it sets the whole look
 * from lists indexed by rarity id, and the anniversary step paints the character's colours over
 * that result. The timeline is kept paused at its start by PreparePlayable, resumed by
 * PlayFirstRarityAsync and put back by Hide, so the same object can serve one member after
 * another.
 */
#include "client/scenes/gacha/performance/openings/GachaAnimationNextMemberAnimation.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/GachaAnimationPostEffect.h"
#include "client/scenes/gacha/performance/openings/GachaAnimationRankUpAnimation.h"
#include "client/scenes/gacha/performance/typography/KineticTypoPlayer.h"
#include "engine/core/Hue.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::GachaAnimationNextMemberAnimation)
ANIMATION_EVENT(Zav::GachaAnimationNextMemberAnimation, PlayRankUpDistortion)

namespace Zav {
namespace {

using Zarodor::Extensions::SetRGB;

// Shaders for the rarity colours of the stage. Materials refer to them by name.

/// A dark silhouette, lit from below and behind.
const Shader silhouette("Zav/StageSilhouette", {Shader::Color("_RGBMulColor")}, R"(
vec4 Shade() {
    float alpha = SampleTexture(uv).a, inside = SampleTexture(uv + vec2(-7.0, 5.0) * pixel).a;
    vec3 dark = vec3(0.055, 0.05, 0.13), lit = _RGBMulColor.rgb;
    vec3 body = mix(lit * 0.8, dark, smoothstep(0.05, 0.62, uv.y));
    return Premultiplied(mix(body, lit, (1.0 - inside) * 0.9), alpha) * color;
})");
// The texture gives only the shape; the colour comes from _RGBMulColor, which the anniversary step
// overwrites. A fully opaque texel ends at an alpha of 0.35 before color is applied.
const Shader shadow("Zav/StageShadow", {Shader::Color("_RGBMulColor")}, R"(
vec4 Shade() { return Premultiplied(_RGBMulColor.rgb, SampleTexture(uv).a * 0.35) * color; })");
/// Text with two colours that move through the letters.
const Shader stageText("Zav/StageText", {Shader::Color("_From"), Shader::Color("_To"), Shader::Global("_Time")}, R"(
vec4 Shade() {
    float place = 0.5 + 0.5 * sin(gl_FragCoord.x * 0.004 - _Time * 1.6);
    return SampleTexture(uv) * color * vec4(mix(_From.rgb, _To.rgb, place), 1.0);
})");

// PreparePlayable leaves the stage at this rarity, and PlayRankUpDistortion acts at no other.
constexpr int RestingRarity = 3;
constexpr std::string_view LineColor = "_LineColor", RGBMulColor = "_RGBMulColor";

/// Completes without an exception when cancelled.
Task<> PlayTextAsync(Ptr<KineticTypoPlayer> text, CancellationToken token) {
    // The task is started with Forget, so nobody is there to handle a cancellation. Other
    // exceptions still pass through.
    try {
        co_await text->PlayAsync(token);
    } catch (const OperationCanceled&) {
    }
}

} // namespace

void GachaAnimationNextMemberAnimation::Awake() {
    _canvas->SetEnabled(false);
    _tapDetector->SetEnabled(false);
}

// Call it after PreparePlayable, which would replace the rarity set here with RestingRarity.
void GachaAnimationNextMemberAnimation::SetData(int rarityId, std::shared_ptr<Texture> silhouette,
                                                bool isAnniversaryRankUp) {
    SetRarity(rarityId);
    for (const auto& image : _charaImages) {
        image->SetTexture(silhouette);
        // Without a silhouette the images are disabled, so they do not draw an empty rectangle.
        image->SetEnabled(silhouette != nullptr);
        // The native size depends on the texture, so it is set after the texture.
        image->SetNativeSize();
    }
    _isAnniversaryRankUp = isAnniversaryRankUp;
}

void GachaAnimationNextMemberAnimation::SetTextColor(Color color) {
    for (const auto& text : _texts)
        SetRGB(*text, color);
    for (const auto& image : _coloredImages)
        SetRGB(*image, color);
    for (const auto& text : _colorChangeTexts)
        text->ChangeTextColors(color);
}

void GachaAnimationNextMemberAnimation::SetRarity(int rarityId) {
    // The id is the index, without an offset: rarity 3 reads element 3, so each list needs at
    // least four entries for it. An id beyond a list makes at() throw, and so does a negative one,
    // which turns into a huge size_t.
    const auto index = size_t(rarityId);
    _currentRarity = rarityId;
    _gradationImage->SetMaterial(_charaGradations.at(index));
    _shadowImage->SetMaterial(_shadowGradations.at(index));
    _background->SetColor(_bgColors.at(index));
    _background->SetSprite(_bgSprites.at(index));
    SetTextColor(_textColors.at(index));
    for (const auto& text : _logoTexts)
        text->SetMaterial(_logoMaterials.at(index));
    _flareGlow->SetColor(_flareColors.at(index));
    // The flare animation and the rarity 4 objects belong to exactly 4 and go off again at a
    // higher id, whereas the reflection below stays on from 3 upwards.
    _flareAnimationDirector->SetActive(rarityId == 4);
    for (const auto& object : _rarity4Objects)
        object->SetActive(rarityId == 4);
    _silhouetteReflection->SetActive(rarityId > 2);
    _flareController->SetColorHue(HueOf(_flareColors.at(index)));
}

void GachaAnimationNextMemberAnimation::PreparePlayable() {
    SetRarity(RestingRarity);
    // Play followed by Pause leaves the timeline started but standing still, which is the state
    // that Resume in PlayFirstRarityAsync continues from.
    _playableDirector->Play();
    _playableDirector->Pause();
    _rankUpAnimation->PreparePlayable();
}

Task<> GachaAnimationNextMemberAnimation::PlayFirstRarityAsync(CancellationToken token) {
    if (token.IsCanceled())
        co_return;
    _canvas->SetEnabled(true);
    _tapDetector->SetEnabled(true);
    _particle->SetActive(true);
    _playableDirector->SetTime(0);
    _playableDirector->Resume();
    SoundPlayer::SE().Play(OutgameSE::GachaNextMember);
    // The texts run beside the timeline and are not awaited, so a tap can complete this method
    // while they are still moving.
    for (const auto& text : _textAnims)
        PlayTextAsync(text, token).Forget();

    // The first wait ignores taps for one second, and Reset then discards those made meanwhile. A
    // tap at 0.4 s has no effect, while one at 1.3 s completes the method. Both conditions check
    // the token, so cancelling ends the waits without an exception.
    const double end = Time::Now() + 1;
    co_await Until([&] { return token.IsCanceled() || Time::Now() >= end; });
    _tapDetector->Reset();
    co_await Until([&] { return token.IsCanceled() || _tapDetector->IsTapped(); });
}

Task<> GachaAnimationNextMemberAnimation::PlayRarityUpAsync(int newRarityId, CancellationToken token) {
    if (token.IsCanceled())
        co_return;
    // The stage changes before the effect starts, so the new colours are already there when the
    // thunder appears.
    SetRarity(newRarityId);
    SoundPlayer::SE().Play(OutgameSE::GachaNextMemberUpper);
    _rankUpAnimation->SetRarity(newRarityId);
    co_await _rankUpAnimation->PlayAsync(token);
}

Task<> GachaAnimationNextMemberAnimation::PlayAnniversaryRarityUpAsync(
    std::shared_ptr<GachaAnimationCharacterColorData> colorData, CancellationToken token) {
    if (token.IsCanceled())
        co_return;
    const Color main = colorData->MainColor();
    // The lists supply the base look first; the character's colours follow, because SetRarity
    // would overwrite them.
    SetRarity(GachaAnimationConstValues::AnniversaryRarityId);
    _rankUpAnimation->SetRarity(GachaAnimationConstValues::AnniversaryRarityId);
    SetRGB(*_background, main);
    // SetRarity has just given these images their materials and will assign others next time, so
    // the character's colour lasts until then.
    for (const auto& image : {_gradationImage, _shadowImage})
        image->OwnMaterial().SetColor(RGBMulColor, colorData->CharaColor());
    SetTextColor(main);
    _flareController->SetColorHue(HueOf(colorData->FlareColor()));
    // The hue is passed on as a fraction from 0 to 1; SetColor turns it into degrees.
    _rankUpAnimation->SetColor(HueOf(main), colorData->ParticleColor());
    if (const auto& lines = _logo3d->GetMaterial()) {
        // The line colour goes into a copy, so whatever else uses the original material keeps its
        // own. A renderer without a material is left untinted.
        const auto own = std::make_shared<Material>(*lines);
        own->SetColor(LineColor, main);
        _logo3d->SetMaterial(own);
    }
    ShowLogo3d(true);
    SoundPlayer::SE().Play(OutgameSE::GachaNextMemberUpper);
    co_await _rankUpAnimation->PlayAsync(token);
    // The logo texts come back and the distortion goes off, so the next member starts with the
    // normal logo.
    ShowLogo3d(false);
    _distortion->SetActive(false);
}

void GachaAnimationNextMemberAnimation::ShowLogo3d(bool isShown) {
    for (const auto& text : _logoTexts)
        text->gameObject().SetActive(!isShown);
    // The parent is switched, so anything placed beside the logo under it appears and disappears
    // too.
    _logo3d->transform().Parent()->gameObject().SetActive(isShown);
}

void GachaAnimationNextMemberAnimation::Hide() {
    _canvas->SetEnabled(false);
    _tapDetector->SetEnabled(false);
    _particle->SetActive(false);
    // Returns the stage to RestingRarity and the paused start, ready for the next SetData.
    PreparePlayable();
    for (const auto& text : _textAnims)
        text->gameObject().SetActive(false);
}

void GachaAnimationNextMemberAnimation::PlayRankUpDistortion() {
    // The timeline sends this event whatever the rarity is. With an anniversary rank-up pending at
    // rarity 3 the distortion and its noise start; if the stage has already risen, the same event
    // switches the distortion off.
    const bool isShown = _isAnniversaryRankUp && _currentRarity == RestingRarity;
    _distortion->SetActive(isShown);
    if (isShown)
        SoundPlayer::SE().Play(OutgameSE::AnniversaryGachaNoise);
}

} // namespace Zav
