/*
 * Plays the short effects that interrupt a spin, each filled from the prize data and completing
 * when its animation or voice is over. The caller must check CanShow first, because most phases
 * use the card without testing it, and must have loaded the prize, because textures and voices are
 * read as they are. The animations are tied to the component's destroy token, so closing the
 * screen cancels them.
 */
#include "client/scenes/events/slot/SlotEffectPhases.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/CardTextures.h"
#include "engine/animation/AnimationEvent.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::SlotEffectPhaseBase)
COMPONENT(Zav::SlotEffectPhaseSD)
COMPONENT(Zav::SlotEffectPhaseReach)
COMPONENT(Zav::SlotEffectPhaseStamp)
COMPONENT(Zav::SlotEffectPhaseUnitLogo)
COMPONENT(Zav::SlotEffectPhaseFlavorText)
COMPONENT(Zav::SlotEffectPhaseShutdown)
COMPONENT(Zav::SlotEffectPhaseCard)
ANIMATION_EVENT(Zav::SlotEffectPhaseShutdown, PlaySE)
ANIMATION_EVENT(Zav::SlotEffectPhaseShutdown, DisableDistortion)

namespace Zav {
namespace {

/// Lists by unit have an entry for each image index; a unit that is newer than them uses the first, that of guests.
size_t GetUnitIndex(const SlotRewardData& data, size_t count) {
    const int index = data.Card->Master()->Character()->LatestUnit()->ImageIndex();
    // With 8 entries, index 5 stays 5, while 8 or -1 becomes 0. An empty list also gives 0, so
    // callers look the entry up with at(), which throws instead of reading past the end.
    return index >= 0 && size_t(index) < count ? size_t(index) : 0;
}

void Speak(const SlotRewardData& data, CharacterVoiceType type, int id) {
    // The voice may have failed to load; the phase then goes on without it.
    if (data.VoicePlayer)
        data.VoicePlayer->Play(type, id);
}

} // namespace

Task<> SlotEffectPhaseSD::PlayAsync(std::shared_ptr<SlotRewardData> data) {
    _sdCharaImage->SetTexture(co_await LoadSDImageAsync(*data->Card, Card::SDPose::Good, true));
    co_await PlayOrSkipAsync(_animation, DestroyToken());
}

Task<> SlotEffectPhaseReach::PlayAsync(std::shared_ptr<SlotRewardData> data) {
    Speak(*data, CharacterVoiceType::Reach, 1);
    SoundPlayer::SE().Play(OutgameSE::SlotReach);
    co_await PlayOrSkipAsync(_animation, DestroyToken());
}

Task<> SlotEffectPhaseStamp::PlayAsync(std::shared_ptr<SlotRewardData> data) {
    _image->SetTexture(data->StampTexture);
    SoundPlayer::PlayStamp(*data->Stamp);
    SoundPlayer::SE().Play(OutgameSE::SlotStamp);
    co_await PlayOrSkipAsync(_animation, DestroyToken());
}

Task<> SlotEffectPhaseUnitLogo::PlayAsync(std::shared_ptr<SlotRewardData> data) {
    const size_t unit = GetUnitIndex(*data, _playables.size());
    // Relies on the logo sounds following GachaLogoCommon in the order of the image indexes: unit
    // 0 plays the common one, unit 3 the third after it.
    SoundPlayer::SE().Play(OutgameSE(int(OutgameSE::GachaLogoCommon) + int(unit)));
    for (size_t i = 0; i < _playables.size(); ++i)
        _playables[i]->gameObject().SetActive(i == unit);
    co_await PlayOrSkipAsync(_playables.at(unit), DestroyToken());
}

Task<> SlotEffectPhaseFlavorText::PlayAsync(std::shared_ptr<SlotRewardData> data) {
    if (!_voicePlayer)
        _voicePlayer.emplace();
    // One index serves both lists, so the shorter one sets the limit: with 6 playables and 5
    // flavors, index 5 falls back to 0 for both.
    const size_t unit = GetUnitIndex(*data, std::min(_playables.size(), _flavors.size()));
    for (size_t i = 0; i < _playables.size(); ++i)
        _playables[i]->gameObject().SetActive(i == unit);
    const Ptr<GachaAnimationFlavorText> flavor = _flavors.at(unit);
    flavor->SetFlavorText(data->Card->Master()->GachaMessage);
    _playables[unit]->Play();
    // The text has just been set and its object may only now have become active, so its animation
    // starts after the layout has run.
    co_await AfterLayout(DestroyToken());
    // Not awaited, so that text and voice run side by side. The voice decides when the phase ends;
    // if its cue cannot be set, the phase ends at once.
    flavor->PlayAsync(DestroyToken()).Forget();
    SoundPlayer::SE().Play(OutgameSE::GachaMessageFadein);
    if (_voicePlayer->SetCue(data->FlavorTextAcb, 0))
        co_await _voicePlayer->Start().End(DestroyToken());
}

Task<> SlotEffectPhaseShutdown::PlayAsync(std::shared_ptr<SlotRewardData>) {
    _effectApplyer->CurrentEffect = _distortionEffect;
    _effectApplyer->SetEnabled(true);
    // Undoes the distortion and the silence however the phase ends, be it played out, skipped or
    // canceled. It holds the applier instead of this phase, and tests it because it may be gone by
    // then.
    const Disposing recover = Disposable([applier = _effectApplyer] {
        if (!applier)
            return; // the screen has closed, and the next one sets its own volume
        applier->SetEnabled(false);
        SoundPlayer::BGM().SetVolume(MusicVolume);
    });
    co_await PlayOrSkipAsync(_animation, DestroyToken());
}

void SlotEffectPhaseShutdown::PlaySE() { SoundPlayer::SE().Play(OutgameSE::SlotShutdown); }

void SlotEffectPhaseShutdown::DisableDistortion() {
    _effectApplyer->SetEnabled(false);
    // The music stays silent from this point of the clip until PlayAsync ends and sets MusicVolume
    // again.
    SoundPlayer::BGM().SetVolume(0);
}

Task<> SlotEffectPhaseCard::PlayAsync(std::shared_ptr<SlotRewardData> data) {
    co_await NextFrame(DestroyToken());
    for (const auto& image : _reelImages)
        image->SetTexture(data->IconTexture);
    for (const auto& image : _cardImages) {
        image->SetTexture(data->CardTexture);
        AdjustCardIllustFullScreenPosition(*data->Card, image->rect());
    }
    SoundPlayer::SE().Play(OutgameSE::SlotBigWin);
    // The reel view leaves out its own celebration, with the same kind of voice, when this phase
    // is due for a prize with a card.
    Speak(*data, CharacterVoiceType::SlotResult, data->Master->EffectId);
    co_await PlayOrSkipAsync(_playable, DestroyToken());
}

} // namespace Zav
