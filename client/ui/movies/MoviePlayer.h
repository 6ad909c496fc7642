#pragma once
#include "client/Namespace.h"
#include "engine/movie/MovieGraphic.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Plays a downloaded movie over the whole screen, in place of the screen's music. A movie that cannot be played counts
/// as ended.
class MoviePlayer : public Component {
  public:
    static constexpr int64_t PreviewMilliseconds = 10'000;

    /// Called once a frame; true ends the playback. The default waits for the end of the movie.
    using OnUpdate = std::function<bool(MoviePlayback&)>;
    /// Pauses (true) and resumes (false). The default pauses the movie.
    using Pauser = std::function<void(bool)>;

    /// Asks with `message`, downloads the movie if need be, and plays it. Ends when the player is gone.
    static Task<> ShowAsync(std::string message, std::string path, OnUpdate onUpdate = nullptr,
                            Pauser pauser = nullptr);
    /// The beginning of a song's music video, in step with the song.
    static Task<> ShowAsync(Shared::MusicMaster::Row music);

    /// Destroys the player at its end.
    Task<> PlayAsync(std::string path, OnUpdate onUpdate, Pauser pauser);

    FIELDS(own(_camvasGroup), _controller, _fitter, _pauseButton)

  private:
    Task<> RunAsync(std::string path, OnUpdate onUpdate, Pauser pauser);
    Task<> AskToInterruptAsync(Pauser pauser);

    Ptr<CanvasGroup> _camvasGroup;
    Ptr<MovieGraphic> _controller;
    Ptr<AspectRatioFitter> _fitter;
    Ptr<Button> _pauseButton;
    bool _isAsking = false, _isInterrupted = false;
};

} // namespace Zav
