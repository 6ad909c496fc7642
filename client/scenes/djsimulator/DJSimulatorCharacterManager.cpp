/*
 * Moves the characters in the club to the beat and lets them answer the player's buttons. A queue
 * of free characters serves both kinds of answer: a tap sends its character straight to the back,
 * while a long pose keeps its character out of the queue until StopLong. Movements to the beat go
 * to all characters, busy or not.
 */
#include "client/scenes/djsimulator/DJSimulatorCharacterManager.h"

#include "client/scenes/djsimulator/DJSimulatorSoundManager.h"
#include "client/ui/modules/ClubCharacter.h"

COMPONENT(Zav::DJSimulatorCharacterManager)

namespace Zav {

void DJSimulatorCharacterManager::SetCharacters(std::vector<Ptr<ClubCharacter>> characters) {
    _freeCharacterQueue.assign(characters.begin(), characters.end());
    _longCharacter = nullptr;
    _characters = std::move(characters);
}

void DJSimulatorCharacterManager::Update() {
    // Beats more than a second old are dropped without a movement; otherwise they would be played
    // late, one per frame.
    constexpr float LongAgo = 1; // a mix enters a song in its middle
    while (!RhythmTimes.empty() && RhythmTimes.front() < _soundManager->Time() - LongAgo)
        RhythmTimes.pop_front();
    // A beat at 10 seconds sets off the movement once the song has passed about 9.92. At most one
    // beat is used per frame.
    if (RhythmTimes.empty() || RhythmTimes.front() >= _soundManager->Time() + RhythmDelaySeconds)
        return;
    RhythmTimes.pop_front();
    for (const Ptr<ClubCharacter>& character : _characters)
        character->PlayRhythm();
}

Ptr<ClubCharacter> DJSimulatorCharacterManager::TakeFree() {
    if (_freeCharacterQueue.empty())
        return nullptr;
    const Ptr<ClubCharacter> character = _freeCharacterQueue.front();
    _freeCharacterQueue.pop_front();
    return character;
}

void DJSimulatorCharacterManager::PlayTap() {
    if (const auto character = TakeFree()) {
        character->PlayTap();
        _freeCharacterQueue.push_back(character);
    }
}

void DJSimulatorCharacterManager::PlayLong() {
    // Returns the previous poser to the queue first; without this it would be lost to the
    // rotation, and a lone character could not pose again.
    StopLong();
    _longCharacter = TakeFree();
    if (_longCharacter)
        _longCharacter->PlayLong();
}

void DJSimulatorCharacterManager::StopLong() {
    if (const auto character = std::exchange(_longCharacter, nullptr)) {
        character->StopLong(true);
        _freeCharacterQueue.push_back(character);
    }
}

void DJSimulatorCharacterManager::OnDestroy() {
    for (const Ptr<ClubCharacter>& character : _characters) // the club stays for the next screen
        if (character)
            character->StopLoopAnimations();
}

} // namespace Zav
