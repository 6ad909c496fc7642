/*
 * Plays a timeline with a unit's logo and jingle and, depending on the card's rarity, the card's
 * message. SetData has to run before PlayAsync, since it chooses the cue, the colours, the muted
 * tracks and whether there is a message. With a message, a signal starts the voice, and the
 * fade-out after it ends the stage; without one, a signal ends the stage directly. PlayAsync waits
 * for either end or for a cancelled token, then hides the object.
 */
#include "client/scenes/gacha/performance/stages/GachaAnimationUnitFlavorAnimation.h"

#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/stages/FadeOuts.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationFlavorText.h"
#include "client/scenes/gacha/performance/stages/StageColors.h"
#include "client/scenes/gacha/performance/stages/UnitLogoDistortionPostEffect.h"
#include "engine/core/Hue.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::GachaAnimationUnitFlavorAnimation)
ANIMATION_EVENT(Zav::GachaAnimationUnitFlavorAnimation, PlayVoiceForSignal)
ANIMATION_EVENT(Zav::GachaAnimationUnitFlavorAnimation, PlayNavigationNoiseForSignal)
ANIMATION_EVENT(Zav::GachaAnimationUnitFlavorAnimation, FinishAnimationForSignal)

namespace Zav {

// A rarity id that is negative or past the end of the list gets the default settings: no muted
// tracks, and the message is shown. They are static so that the returned reference stays valid.
auto GachaAnimationUnitFlavorAnimation::ConfigOf(int rarityId) const -> const TimelineConfig& {
    static const TimelineConfig usual;
    return rarityId >= 0 && size_t(rarityId) < _timelineConfigs.size() ? _timelineConfigs[size_t(rarityId)] : usual;
}

int GachaAnimationUnitFlavorAnimation::ImageIndexOf(const GachaAnimationModel& model) {
    const auto character = model.Card()->Master()->Character();
    const bool isNavigation = model.RarityId() == GachaAnimationConstValues::NavigationRarityId;
    return (isNavigation ? character->Unit() : character->LatestUnit())->ImageIndex();
}

void GachaAnimationUnitFlavorAnimation::SetData(std::shared_ptr<GachaAnimationModel> model) {
    // A new list instead of a cleared one: whoever took the previous card's list from SePlaybacks
    // keeps its contents.
    _sePlaybacks = std::make_shared<std::vector<Playback>>();
    _model = std::move(model);
    const auto master = _model->Card()->Master();
    const auto character = master->Character();
    // The cue is the number of GachaLogoCommon plus the image index, so index 0 is GachaLogoCommon
    // itself, and the order of the enum has to match the image indices.
    _cue = OutgameSE(int(OutgameSE::GachaLogoCommon) + ImageIndexOf(*_model));

    const auto color = CharacterColorOf(*character);
    // Without a character colour the two fallbacks differ: black for the background, the default
    // character colour for the flare.
    _postEffect->SetBackgroundColor(color.value_or(Color::Black));
    _navigationFlare->SetColorHue(HueOf(color.value_or(DefaultCharacterColor)));

    MuteTracks(_model->RarityId());
    _ignorePlayFlavor = ConfigOf(_model->RarityId()).IgnorePlayFlavor();
    // Without a message, the voice and text of an earlier card stay set, but PlayVoiceForSignal
    // does not use them then.
    if (!_ignorePlayFlavor) {
        _voiceAcb = _model->Acb();
        SetFlavorText(master->GachaMessage);
    }
}

void GachaAnimationUnitFlavorAnimation::SetFlavorText(std::string flavorText) {
    _flavor->SetFlavorText(std::move(flavorText));
}

Ptr<GachaAnimationPostEffect> GachaAnimationUnitFlavorAnimation::PostEffect() const { return _postEffect; }

void GachaAnimationUnitFlavorAnimation::MuteTracks(int rarityId) {
    // Unmutes first, because otherwise the tracks muted for the previous rarity would stay muted
    // as well.
    ResetMutedTracks();
    for (const std::string& name : ConfigOf(rarityId).MuteTrackNames())
        _playableDirector->SetMuted(name);
}

Task<> GachaAnimationUnitFlavorAnimation::PlayAsync(CancellationToken token) {
    // Kept for the fade-out, which starts from a signal that carries no token.
    _token = token;
    BeginSpeaking();
    _flavor->gameObject().SetActive(false);
    _nvObject->SetActive(false);
    const Playback jingle = SoundPlayer::SE().Play(_cue);
    _sePlaybacks->push_back(jingle);
    gameObject().SetActive(true);
    _playableDirector->Play();

    co_await WaitUntilFinished(_playableDirector, token);

    ResetMutedTracks();
    _playableDirector->Stop();
    // A skipped navigation card keeps its jingle running; the playback stays in _sePlaybacks,
    // through which a later stage can stop it.
    if (_model->RarityId() != GachaAnimationConstValues::NavigationRarityId && token.IsCanceled()) {
        jingle.Stop();
        SoundPlayer::SE().Play(OutgameSE::GachaCardGet4);
    }
    gameObject().SetActive(false);
}

void GachaAnimationUnitFlavorAnimation::PlayVoiceForSignal() {
    if (!_ignorePlayFlavor)
        PlayVoiceAsync().Forget();
}

void GachaAnimationUnitFlavorAnimation::PlayNavigationNoiseForSignal() {
    // The noise and the finish signal count only without a message, the voice signal only with
    // one, so a timeline may contain all three.
    if (_ignorePlayFlavor)
        _sePlaybacks->push_back(SoundPlayer::SE().Play(OutgameSE::GachaNVcard_noise));
}

void GachaAnimationUnitFlavorAnimation::FinishAnimationForSignal() {
    if (_ignorePlayFlavor)
        Finish();
}

Task<> GachaAnimationUnitFlavorAnimation::PlayVoiceAsync() {
    const Speaking speaking(*this);
    // If the message is not spoken to its end, neither the fade-out nor Finish follows from here.
    if (!co_await SpeakAsync(_flavor))
        co_return;
    co_await _fadeOut->PlayAsync(_token);
    Finish();
}

} // namespace Zav
