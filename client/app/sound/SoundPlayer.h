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

/// The players of all sounds outside of songs.
class SoundPlayer {
  public:
    /// The folder of the screen music's cue sheets.
    static constexpr const char* BGMPrefix = "bgm/";
    static constexpr const char* DefaultBGMFileName = "bgm_0001";
    /// How long a stretched sound lags its reported time.
    static constexpr int TimeStretchLatencyMs = 66;

    static Zarodor::Sound::BGMPlayer& BGM();
    static Zarodor::Sound::SingleAcbPlayer<OutgameSE>& SE() { return Zarodor::Extensions::SoundExtensions::SE(); }

    /// What a stamp says, if it says anything.
    static void PlayStamp(const StampMaster& stamp);
    /// A sound of the town map.
    static void PlayMap(int id);

    /// Starts a player whose tempo can be changed while it plays.
    static Playback PlayWithTimeStretch(CuePlayer& player) { return player.StartStretched(); }

    /// The place whose jukebox song the screen plays; `None` when its music is another.
    static inline PerApplication<JukeboxPlaceType> CurrentJukeboxPlace;
    /// The song whose preview a screen played last, if it was one.
    static inline PerApplication<std::shared_ptr<const Shared::MusicMaster>> CurrentPreviewMusicMaster;
};

} // namespace Zav
