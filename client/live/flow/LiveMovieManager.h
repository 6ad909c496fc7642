#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "shared/masters/MusicMaster.h"

namespace engine {
class AspectRatioFitter;
class Image;
class MovieGraphic;
} // namespace engine

namespace Zav {

class SoundManager;

/// Plays a song's music video behind the lanes at the chosen brightness. It syncs to the music only by changing speed:
/// it waits during a pause or rewind, and speeds up when behind.
class LiveMovieManager : public Component {
  public:
    /// Downloads the video if necessary and shows its first frame. Returns false when there is none.
    Task<bool> InitializeAsync(MusicMaster::Row music);

    /// Starts from the beginning.
    void Play();
    void Stop();
    /// From 0 (invisible) to 1.
    void SetBrightness(float value);

    /// Synchronizes in `LateUpdate`, when both clocks have been updated.
    void LateUpdate() override;

    /// The speed for the next frame. `behind` is the video's delay in seconds.
    static float GetSpeed(double behind, double frameLength);

    FIELDS(link(_soundManager), _controller, link(_fitter), _brightnessCover)

  private:
    Ptr<SoundManager> _soundManager;
    Ptr<MovieGraphic> _controller;
    Ptr<AspectRatioFitter> _fitter;
    Ptr<Image> _brightnessCover;
    float _brightness = 1;
};

} // namespace Zav
