/*
 * Moves and dresses the stage of a battle: tints, club pictures, dancers, curtain and the reaction
 * to a vote. Dancers and their animations are parallel lists, in which the first
 * `PlayerCharacterLength` places belong to the player and the rest to the opponent. The movements
 * start all their clips first and then wait until everything has stopped. Pictures load through
 * OrLeaveEmptyAsync, so a failed load does not stop the battle.
 */
#include "client/scenes/events/rave/battle/RaveBackgroundModule.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "client/ui/characters/SDCharacter.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::RaveBackgroundModule)

namespace Zav {

// Not a coroutine: the tints are set before it returns, and only the pictures are left to await.
// The colours therefore hold even if the pictures fail.
Task<> RaveBackgroundModule::SetBackgroundAsync(int clubId, Color playerColor, Color enemyColor) {
    for (const auto& sprite : _playerColorSprites)
        Zarodor::Extensions::SetRGB(*sprite, playerColor);
    for (const auto& sprite : _enemyColorSprites)
        Zarodor::Extensions::SetRGB(*sprite, enemyColor);
    return OrLeaveEmptyAsync(EventRaveClubHelper::SetBackgroundAsync(clubId, _playerBackground, _enemyBackground));
}

Task<> RaveBackgroundModule::SetCharacterAsync(std::vector<int> clothIds) {
    // Brings the list to one id for each place. Five ids for eight dancers gain three zeros, which
    // hide the last three, and surplus ids are dropped.
    clothIds.resize(_characters.size());
    std::vector<Task<>> loads;
    for (size_t i = 0; i < _characters.size(); ++i) {
        _characters[i]->gameObject().SetActive(clothIds[i] != 0);
        // Each load is wrapped on its own, so one failed dancer does not affect the others.
        if (clothIds[i] != 0)
            loads.push_back(OrLeaveEmptyAsync(_characters[i]->LoadAsync(clothIds[i], Card::SDPose::Normal)));
    }
    return WhenAll(std::move(loads));
}

void RaveBackgroundModule::ShowJacket(RawImage& image, const std::shared_ptr<Texture>& jacket) {
    image.SetTexture(jacket);
    image.gameObject().SetActive(jacket != nullptr);
}

void RaveBackgroundModule::ResetWinEffect() {
    _winEffect->SetActive(false);
    _loseEffect->SetActive(false);
    for (const auto& character : _characters)
        character->ChangePose(Card::SDPose::Normal);
}

// ---- movements

Task<> RaveBackgroundModule::ShowAsync() {
    SoundPlayer::SE().Play(OutgameSE::RaveCharacterIN);
    return MoveAllAsync(_characterShowClip, _curtainOpenClip);
}

Task<> RaveBackgroundModule::HideAsync() { return MoveAllAsync(_characterHideClip, _curtainCloseClip); }

// The clips are taken by value, so the coroutine keeps them alive across its waits.
Task<> RaveBackgroundModule::MoveAllAsync(std::shared_ptr<Clip> clip, std::shared_ptr<Clip> curtain) {
    // Curtain and dancers all start before the first wait, so they move together, and the slowest
    // one decides the end.
    _curtain->Play(_curtain->GetState(curtain));
    for (const auto& animation : _characterAnimations)
        animation->Play(animation->GetState(clip));
    co_await UntilDancersRestAsync();
    co_await _curtain->WaitUntilStopped();
}

Task<> RaveBackgroundModule::ReactAsync(bool isWon) {
    // Clears the last vote first. Otherwise the effects of both sides could be lit after a change
    // of winner.
    ResetWinEffect();
    (isWon ? _winEffect : _loseEffect)->SetActive(true);
    Pose(isWon);
    return UntilDancersRestAsync();
}

void RaveBackgroundModule::Pose(bool isWon) {
    for (size_t i = 0; i < _characters.size(); ++i) {
        // True for the dancers of the winning side. After a defeat, dancer 5 gives false == false
        // and cheers, while dancer 2 gives true == false and mourns.
        const bool isHappy = (i < PlayerCharacterLength) == isWon;
        _characters[i]->ChangePose(isHappy ? Card::SDPose::Good : Card::SDPose::Bad);
        auto& animation = *_characterAnimations.at(i);
        animation.Play(animation.GetState(isHappy ? _characterWinClip : _characterLoseClip));
    }
}

Task<> RaveBackgroundModule::UntilDancersRestAsync() {
    // The loop is suspended at each wait, so it walks its own copy of the list, whose iterators
    // stay valid whatever happens to the member.
    for (const auto animations = _characterAnimations; const auto& animation : animations)
        co_await animation->WaitUntilStopped();
}

} // namespace Zav
