#pragma once
#include "client/Namespace.h"
#include "engine/app/ScopedState.h"
#include "framework/sound/BGMPlayer.h"
#include "framework/sound/SoundExtensions.h"
#include "shared/player/Enums.h"

namespace Shared {
struct MusicMaster;
struct StampMaster;
} // namespace Shared

namespace Zav {

using Zarodor::Sound::OutgameSE;

/// The shared players for all sounds outside lives.
class SoundPlayer {
  public:
    /// The folder of the screen music's cue sheets.
    static constexpr const char* BGMPrefix = "bgm/";
    static constexpr const char* DefaultBGMFileName = "bgm_0001";
    /// How long a stretched sound lags its reported time.
    static constexpr int TimeStretchLatencyMs = 66;

    static Zarodor::Sound::BGMPlayer& BGM();
    static Zarodor::Sound::SingleAcbPlayer<OutgameSE>& SE() { return Zarodor::Extensions::SoundExtensions::SE(); }

    /// Plays the voice of a stamp, if it has one.
    static void PlayStamp(const StampMaster& stamp);
    /// Plays a sound effect of the town map.
    static void PlayMap(int id);

    /// Starts a player whose tempo can be changed while it plays.
    static Playback PlayWithTimeStretch(CuePlayer& player) { return player.StartStretched(); }

    /// The jukebox place whose song is playing; `None` for other music.
    static inline PerApplication<JukeboxPlaceType> CurrentJukeboxPlace;
    /// The song whose preview was played last; null after other music.
    static inline PerApplication<std::shared_ptr<const Shared::MusicMaster>> CurrentPreviewMusicMaster;
};

} // namespace Zav
