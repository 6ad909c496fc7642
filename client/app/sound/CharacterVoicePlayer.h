#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "framework/sound/SingleAcbPlayer.h"

namespace Zav {

ENUM(CharacterVoiceType, Bingo, Reach, NoReach, SlotResult)

/// Plays a character's reaction voices.
class CharacterVoicePlayer {
  public:
    /// Downloads the voice if necessary.
    static Task<std::shared_ptr<CharacterVoicePlayer>> CreateAsync(int characterId);
    explicit CharacterVoicePlayer(int characterId);
    CharacterVoicePlayer(const CharacterVoicePlayer&) = delete;
    CharacterVoicePlayer& operator=(const CharacterVoicePlayer&) = delete;
    ~CharacterVoicePlayer() { _player.Dispose(); }

    /// Plays one of the ten lines of each type.
    Playback Play(CharacterVoiceType type, int index) { return _player.Play(index + 10 * int(type)); }

  private:
    Zarodor::Sound::SingleAcbPlayer<int> _player;
};

} // namespace Zav
