#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

#include <deque>

namespace Zav {

class ClubCharacter;
class DJSimulatorSoundManager;

/// Lets the characters in the club react to the music and to the player.
class DJSimulatorCharacterManager : public Component {
  public:
    /// How long before the beat a movement begins.
    static constexpr float RhythmDelaySeconds = 1 / 12.f;

    std::deque<float> RhythmTimes; ///< of the current song, in its seconds

    void SetCharacters(std::vector<Ptr<ClubCharacter>> characters);
    /// One of them jumps; they take turns.
    void PlayTap();
    /// One of them holds a pose until `StopLong`.
    void PlayLong();
    void StopLong();

    void Update() override;
    void OnDestroy() override;

    FIELDS(link(_soundManager))

  private:
    Ptr<ClubCharacter> TakeFree();

    Ptr<DJSimulatorSoundManager> _soundManager;
    std::vector<Ptr<ClubCharacter>> _characters;
    std::deque<Ptr<ClubCharacter>> _freeCharacterQueue;
    Ptr<ClubCharacter> _longCharacter;
};

} // namespace Zav
