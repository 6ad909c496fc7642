/*
 * Lets members of the deck speak in a cut-in when the player presses a button. The press draws a
 * card at random and Begin passes it to the base class; PlayAnimation then shows the frame and
 * speaker of a turn, and PlayHideAnimation clears the stage. The button stays disabled from Begin
 * until HideAsync has finished, so that cut-ins do not overlap.
 */
#include "client/scenes/djsimulator/DJSimulatorCutinManager.h"

#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/DJSimulatorSaveData.h"
#include "client/ui/characters/Live2DCharacter.h"
#include "client/ui/characters/Live2DCharacterManager.h"
#include "engine/core/Random.h"

COMPONENT(Zav::DJSimulatorCutinManager)

namespace Zav {

using Consts = LiveCutinConsts;

Task<> DJSimulatorCutinManager::InitializeAsync(Cards cards, std::vector<int> live2dIds,
                                                std::vector<int> playMainCardIds) {
    // The cards and model ids are passed on without a move because the loop below still needs
    // them.
    co_await LiveNormalCutinManagerBase::InitializeAsync(cards, live2dIds, std::move(playMainCardIds));
    std::vector<Task<Ptr<Model>>> loads;
    std::vector<int> candidates;
    for (size_t i = 0; i < cards.size(); ++i) {
        const auto character = cards[i]->Master()->Character();
        loads.push_back(_characterManager->CreateCharacterAsync(
            Format("chara{0}", i), Live2DCharacter::ModelName(character->Id, live2dIds.at(i)),
            character->LiveVoiceFilePath()));
        candidates.push_back(cards[i]->Id);
    }
    // One candidate more than there are cards: with 5 cards, the draw is among 6 entries, the last
    // being a cut-in without a particular card.
    candidates.push_back(NoCard);
    _characters = co_await WhenAll(std::move(loads));
    for (const Ptr<Model>& character : _characters)
        if (character)
            character->SetLive2DCameraActive(false);
    AddSE(_playButton->OnClick(), OutgameSE::CutinIn).Subscribe([this, candidates] {
        Begin(candidates[size_t(Random::Shared().Int(0, int(candidates.size())))]);
    });
    gameObject().SetActive(false);
}

void DJSimulatorCutinManager::Begin(int cardId) {
    // Play returns nothing, so an unchanged end time is the sign that no cut-in was scheduled.
    // Returning here leaves the button usable.
    const double before = _hideCompleteTime;
    Play(cardId, false);
    if (_hideCompleteTime == before) // nobody has anything to say
        return;
    const bool isInFront = DJSimulatorSaveData::Current().IsShowCutinTopMost;
    transform().SetParent((isInFront ? _frontContainer : _backContainer).Get(), Keep::Local);
    // The frames animate when they are activated, so those left active by the previous cut-in must
    // be switched off first.
    for (const Ptr<Animation>& frame : _animations)
        frame->gameObject().SetActive(false);
    // The last cut-in left this animation at its end; rewinding undoes that before the object is
    // shown again.
    RewindAndStop(*_hideAnimation);
    gameObject().SetActive(true);
    _playButton->SetInteractable(false);
}

void DJSimulatorCutinManager::PlayAnimation(size_t i) {
    _animations.at(i)->gameObject().SetActive(true);
    SpeakAsync(i).Forget();
}

Task<> DJSimulatorCutinManager::SpeakAsync(size_t i) {
    // A copy, because the coroutine goes on using the turn after the delay, when the list may have
    // changed.
    const Turn turn = Turns()[i];
    co_await Delay(Consts::Live2DShowDelay, _waits.Token());
    // All models would take their level from the same voice player, so earlier speakers are
    // detached before the new voice starts.
    for (const Ptr<Model>& other : _characters)
        if (other)
            other->SetRmsGetter(nullptr);
    // Comes before the check for a model, so that a line is still heard when its speaker's model
    // is missing.
    PlayVoice(turn);
    const Ptr<Model> speaker = _characters.at(turn.Member);
    if (!speaker)
        co_return;
    speaker->SetLive2DCameraActive(true);
    speaker->SetRmsGetter([this] { return _acbPlayer.Level(); });
    speaker->CrossFader->CharaDisplay->transform().SetParent(_charaContainers.at(i).Get(), Keep::Local);
    speaker->ShowAsync(Consts::Live2DFadeTime).Forget();
    speaker->PlayAnimation(turn.Line.Motion(), false);
}

void DJSimulatorCutinManager::PlayHideAnimation() { HideAsync().Forget(); }

Task<> DJSimulatorCutinManager::HideAsync() {
    const CancellationToken token = _waits.Token();
    co_await Delay(Consts::Live2DHideDelay, token);
    SoundPlayer::SE().Play(OutgameSE::CutinOut);
    for (const Ptr<Model>& character : _characters)
        if (character)
            character->HideAsync(Consts::Live2DFadeTime, false).Forget();
    _hideAnimation->Play();
    co_await _hideAnimation->WaitUntilStopped(token);
    // The cameras are needed for the fade-out, so they go off only after the hide animation has
    // stopped.
    for (const Ptr<Model>& character : _characters)
        if (character)
            character->SetLive2DCameraActive(false);
    gameObject().SetActive(false);
    _playButton->SetInteractable(true);
}

} // namespace Zav
