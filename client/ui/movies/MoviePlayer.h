#pragma once
#include "client/Namespace.h"
#include "engine/movie/MovieGraphic.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Plays a downloaded movie in full screen, in place of the background music. If it cannot be played, the task
/// completes.
class MoviePlayer : public Component {
  public:
    static constexpr int64_t PreviewMilliseconds = 10'000;

    /// Called once per frame; returns true to end the playback. By default the playback ends with the movie.
    using OnUpdate = std::function<bool(MoviePlayback&)>;
    /// Pauses (true) or resumes (false). By default only the movie is paused.
    using Pauser = std::function<void(bool)>;

    /// Asks with `message`, downloads the movie if necessary, and plays it. Completes when the player is closed.
    static Task<> ShowAsync(std::string message, std::string path, OnUpdate onUpdate = nullptr,
                            Pauser pauser = nullptr);
    /// Plays the beginning of a song's music video, synchronized with the song.
    static Task<> ShowAsync(Shared::MusicMaster::Row music);

    /// Destroys the player component at the end.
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
