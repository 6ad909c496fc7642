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

/// Plays a song's music video behind the lanes, as bright as the player wants it. The video follows the music by its
/// speed alone: it waits during a pause or a rewind, and hurries when it is behind.
class LiveMovieManager : public Component {
  public:
    /// Brings the video if it is not here, and shows its first picture. False when there is none to be shown.
    Task<bool> InitializeAsync(MusicMaster::Row music);

    /// From the beginning.
    void Play();
    void Stop();
    /// From 0, at which nothing of it is seen, to 1.
    void SetBrightness(float value);

    /// Late, when both clocks are those of this frame.
    void LateUpdate() override;

    /// The speed for the next frame of a video that is so many seconds behind the music.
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
