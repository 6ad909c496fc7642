#pragma once
#include "client/app/sound/SoundManagerBase.h"

namespace Zav {

/// Plays the transition between two songs of a medley, in place of the screen's music.
class MixTestSoundManager : public SoundManagerBase {
  public:
    /// Plays a few seconds around the transition. Afterwards the screen's music starts again, also after a cancellation
    /// or an error.
    Task<> PlayAsync(MusicMixMaster::Row prev, MusicMixMaster::Row next, CancellationToken cancellation);

  private:
    Task<> PlayMixAsync(MusicMixMaster::Row prev, MusicMixMaster::Row next, CancellationToken cancellation);
    /// Fades the volume of the current song.
    Task<> FadeAsync(float begin, float end, CancellationToken cancellation);
};

} // namespace Zav
