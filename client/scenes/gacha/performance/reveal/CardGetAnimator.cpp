/*
 * Reveals a card with the animation that belongs to its rarity and holds it until the player taps.
 * CardGetAnimator picks the animation, hands it the model and returns its task; SetData has to
 * come first, because playback and the timeline events read the stored model. Cancelling cuts the
 * waits short, but the card still fades out and is hidden.
 */
#include "client/scenes/gacha/performance/reveal/CardGetAnimator.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/CardTextures.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "engine/core/Text.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::GachaAnimationCardAnimation)
COMPONENT(Zav::CardGetAnimator)
ANIMATION_EVENT(Zav::GachaAnimationCardAnimation, PlaySEName)
ANIMATION_EVENT(Zav::GachaAnimationCardAnimation, ShowNewIcon)

namespace Zav {

Task<> CardGetAnimator::PlayAsync(std::shared_ptr<GachaAnimationModel> model, CancellationToken token) {
    // The rarity id is the index itself, so an id without an entry throws.
    const auto reveal = _cardAnimations.at(size_t(model->RarityId()));
    reveal->SetData(model);
    return reveal->PlayAsync(std::move(token));
}

void GachaAnimationCardAnimation::SetData(std::shared_ptr<GachaAnimationModel> model) {
    for (const auto& image : _charaImages) {
        image->SetTexture(model->CharaTexture());
        image->SetEnabled(model->CharaTexture() != nullptr); // without the image only the background is visible
        // Up to rarity 2 the picture keeps its texture's size; from 3 on PlayAsync fits it to the
        // full screen.
        if (model->RarityId() <= 2)
            image->SetNativeSize();
    }
    for (const auto& text : _texts)
        text->SetText(model->CharacterName());
    // Moved last, because the loops above still read the model.
    _model = std::move(model);
}

float GachaAnimationCardAnimation::NameSize() const {
    const size_t letters = CountCharacters(_model->Card()->Master()->Character()->FullName);
    // A width of 1000 leaves 625. Four letters then give 625 / 4 / 1.25 = 125, which is clamped to
    // the font limits. An empty name counts as one letter to avoid dividing by zero.
    const float room = _rectTrans->SizeDelta().x - 260 - 115;
    return std::clamp(room / float(std::max<size_t>(letters, 1)) / 1.25f, MinFontSize, MaxFontSize);
}

void GachaAnimationCardAnimation::PlayRevealSound() const {
    switch (_model->RarityId()) {
    case 1:
    case 2:
        SoundPlayer::SE().Play(OutgameSE::GachaCardGet2);
        break;
    case 3:
    case GachaAnimationConstValues::CpRarityId:
        SoundPlayer::SE().Play(OutgameSE::GachaCardGet3);
        break;
    default: // the previous stage has already played a sound
        break;
    }
}

Task<> GachaAnimationCardAnimation::PlayAsync(CancellationToken token) {
    _tapToNext->SetActive(false);
    // The last run ended with the foreground faded to black, so it is cleared before the object
    // becomes visible again.
    _foreground->SetAlpha(0);
    gameObject().SetActive(true);
    _nameView->Render(*_model->Card(), NameSize());
    PlayRevealSound();
    if (_model->RarityId() >= 3) {
        _playableDirector->Play();
        _playableDirector->Pause(); // the first frame of the timeline hides the image until it is positioned
        co_await NextFrame();       // the layout is known in the next frame
        for (const auto& image : _charaImages)
            AdjustCardIllustFullScreenPosition(*_model->Card(), image->rect());
    }
    _playableDirector->Play();

    const double end = Time::Now() + WaitSecond;
    // A tap may shorten this wait, but Reset then forgets it, so closing the card takes another
    // tap after the hint appears.
    co_await Until([&] { return token.IsCanceled() || _tapDetector->IsTapped() || Time::Now() >= end; });
    _tapToNext->SetActive(true);
    _tapDetector->Reset();
    co_await Until([&] { return token.IsCanceled() || _tapDetector->IsTapped(); });

    // The fade does not receive the token, so it runs to its end even after a cancellation.
    co_await ColorTo(*_foreground, Color::Black, FadeOutSecond).Wait();
    _playableDirector->Stop();
    gameObject().SetActive(false);
}

void GachaAnimationCardAnimation::ShowNewIcon() {
    // New and pickup are independent, so a card can show both marks, but only the first has a
    // sound here.
    if (_model->IsNew()) {
        _nameView->ShowNewIcon();
        SoundPlayer::SE().Play(OutgameSE::GachaNew);
    }
    if (_model->IsPickup())
        _nameView->ShowPickupImage();
}

void GachaAnimationCardAnimation::PlaySEName() { SoundPlayer::SE().Play(OutgameSE::GachaCharacterName); }

} // namespace Zav
