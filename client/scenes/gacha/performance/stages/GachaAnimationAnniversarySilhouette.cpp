/*
 * Runs the intro of an anniversary card: a timeline with the character's silhouette, voice and
 * message in the character's colours. SetData fills in textures, text and colours before PlayAsync
 * shows the root and waits for the timeline. During playback a signal calls PlayVoiceForSignal,
 * which speaks, fades out and then calls Finish. PlayAsync finally hides everything and prepares
 * the timeline for another run.
 */
#include "client/scenes/gacha/performance/stages/GachaAnimationAnniversarySilhouette.h"

#include "client/app/extensions/ColorExtensions.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/stages/FadeOuts.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationAnniversaryFlavorText.h"
#include "client/scenes/gacha/performance/stages/StageColors.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::GachaAnimationAnniversarySilhouette)
ANIMATION_EVENT(Zav::GachaAnimationAnniversarySilhouette, PlayVoiceForSignal)

namespace Zav {

// Play followed at once by Pause leaves the timeline started but halted until PlayAsync calls Play
// again.
void GachaAnimationAnniversarySilhouette::PreparePlayable() {
    _playableDirector->Play();
    _playableDirector->Pause();
}

void GachaAnimationAnniversarySilhouette::SetData(std::shared_ptr<GachaAnimationModel> model) {
    _voiceAcb = model->Acb();
    SetFlavorText(model->Card()->Master()->GachaMessage);
    for (const Ptr<RawImage>& image : _charaImages)
        image->SetTexture(model->CharaTransparent());
    _slideInCharaImage0->SetTexture(model->AnnivCharaTexture0());
    _slideInCharaImage1->SetTexture(model->AnnivCharaTexture1());
    RectTransform& square = _slideInCharaImage1->rect();
    // Makes the image square by using its actual width as height: 800 wide becomes 800 high,
    // provided its anchors do not stretch vertically.
    square.SetSizeDelta({square.SizeDelta().x, square.Size().x});
    const auto& colors = model->AnniversaryColorData();
    // Colours are set even when the model has none, so those of a previous card do not remain.
    SetColor(colors ? *colors : GachaAnimationCharacterColorData());
}

void GachaAnimationAnniversarySilhouette::SetColor(const GachaAnimationCharacterColorData& data) {
    // Changes a copy of the material, so that other objects using the same one keep their line
    // colour.
    auto symbol = std::make_shared<Material>(*_djSymbol->GetMaterial());
    symbol->SetColor("_LineColor", data.MainColor());
    _djSymbol->SetMaterial(std::move(symbol));
    for (const Ptr<RawImage>& image : _charaImages)
        image->OwnMaterial().SetColor("_RGBMulColor", data.CharaColor());
    for (const Ptr<RawImage>& image : {_slideInCharaImage0, _slideInCharaImage1}) {
        image->OwnMaterial().SetColor("_WhiteColor", data.CharaWhiteColor());
        image->OwnMaterial().SetColor("_BlackColor", data.CharaBlackColor());
    }
    for (const Ptr<Label>& text : _coloredTexts)
        Zarodor::Extensions::SetRGB(*text, data.MainColor());
    for (const Ptr<SpriteRenderer>& circle : _djSymbolCircles)
        circle->SetColor(data.MainColor());
    for (const Ptr<RawImage>& image : _coloredImages)
        image->SetColor(data.MainColor());
    for (const Ptr<ParticleSystem>& particles : _coloredParticle)
        SetStartColorRGB(*particles, data.ParticleColor());
    for (const auto& flare : _coloredFlares)
        flare->SetColor(data.FlareColor());
}

void GachaAnimationAnniversarySilhouette::SetFlavorText(std::string flavorText) {
    _flavor->SetFlavorText(std::move(flavorText));
}

Task<> GachaAnimationAnniversarySilhouette::PlayAsync(CancellationToken token) {
    _root->SetActive(true);
    // Comes before Play, because the timeline's signal may start the voice as soon as it runs.
    BeginSpeaking();
    _playableDirector->Play();
    const Playback sound = SoundPlayer::SE().Play(OutgameSE::AnniversaryGacha2);

    // Cancelling must end this wait normally, since the cleanup below has to run in both cases.
    co_await WaitUntilFinished(_playableDirector, token);

    Silence();
    // When skipped, the intro's long sound is cut off and the cue that otherwise opens a fade-out
    // is played. After a full run the sound is left to end by itself.
    if (token.IsCanceled()) {
        sound.Stop();
        SoundPlayer::SE().Play(OutgameSE::GachaCardGet4);
    }
    _playableDirector->Stop();
    _root->SetActive(false);
    // Must follow Stop, which would otherwise undo the prepared state.
    PreparePlayable();
}

// A timeline signal cannot await a task, so the sequence runs on its own.
void GachaAnimationAnniversarySilhouette::PlayVoiceForSignal() { SpeakAndFadeOutAsync().Forget(); }

Task<> GachaAnimationAnniversarySilhouette::SpeakAndFadeOutAsync() {
    // This local lives until the coroutine ends, so it also covers the early return.
    const Speaking speaking(*this);
    if (!co_await SpeakAsync(_flavor))
        co_return;
    // The empty token means that cancelling PlayAsync does not reach the fade. Finish is called
    // only after the fade has ended, and not at all if SpeakAsync returns false.
    co_await _fadeOut->PlayAsync({});
    Finish();
}

} // namespace Zav
