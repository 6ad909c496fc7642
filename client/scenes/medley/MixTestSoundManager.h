#pragma once
#include "client/app/sound/SoundManagerBase.h"

namespace Zav {

/// Lets the player hear how two songs of a medley are mixed, in place of the screen's music.
class MixTestSoundManager : public SoundManagerBase {
  public:
    /// Plays from shortly before the transition until shortly after it. Afterwards, also after a cancellation or an
    /// error, the screen's music begins again.
    Task<> PlayAsync(MusicMixMaster::Row prev, MusicMixMaster::Row next, CancellationToken cancellation);

  private:
    Task<> PlayMixAsync(MusicMixMaster::Row prev, MusicMixMaster::Row next, CancellationToken cancellation);
    /// Of the song that plays.
    Task<> FadeAsync(float begin, float end, CancellationToken cancellation);
};

} // namespace Zav
