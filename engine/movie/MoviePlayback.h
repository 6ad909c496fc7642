#pragma once
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/movie/MovieDecoder.h"
#include "engine/sound/CuePlayer.h"

#include <filesystem>

namespace engine {

enum class MovieStatus {
    Stopped,
    Preparing, ///< until the first frame is decoded
    Playing,   ///< also while paused, and at speed 0
    Ended,
    Failed, ///< the file is missing or damaged; the error was logged
};

/// A movie's clock and its due frames. Worker threads decode ahead; on a slow machine frames arrive late while the
/// clock keeps running. A movie with sound keeps its clock in step with the sound.
class MoviePlayback {
  public:
    static constexpr float HighestSpeed = 3;

    /// Stops the current movie.
    void SetFile(std::filesystem::path file);

    /// Starts from the beginning, even if it is already playing.
    void Play();
    /// Closes the file.
    void Stop();

    /// Pauses picture and sound. It stays paused through `Stop` and `Play`.
    void SetPaused(bool value);
    /// Pauses the sound while nobody calls `Advance`.
    void SetHidden(bool value);
    /// From the next `Play` on, the movie restarts at its end. `Time` continues to grow.
    void SetLooping(bool value) { _isLooping = value; }
    /// The category of the mixer whose volume the sound follows, from the next `Play` on.
    void SetVolumeCategory(int value) { _volumeCategory = value; }

    /// From 0 to 1, on top of the category's volume. Applies at once, and to later movies.
    void SetVolume(float value);

    MovieStatus Status() const { return _status; }
    /// Notifies once when the status becomes `Ended` or `Failed`; `Stop` does not count.
    const Stream<MovieStatus>& OnEnd() const { return _onEnd; }
    /// Available once the first frame is decoded.
    const std::optional<MovieInfo>& Info() const { return _info; }
    /// The playback position in microseconds.
    int64_t Time() const { return _time; }

    /// The playback speed, from 0 (waiting) to `HighestSpeed`. Any other speed than 1 means that the movie follows a
    /// sound played elsewhere, so its own sound stops.
    float Speed() const { return _speed; }
    void SetSpeed(float value) { _speed = value > 0 ? std::min(value, HighestSpeed) : 0; }

    /// Advances the clock. Returns the frame to show if it is new; the caller may take its pixels.
    MovieFrame* Advance(double seconds);

  private:
    struct Feed;

    void AdvanceClock(double seconds);
    void StartSound();
    void HoldSound();
    void TakeDecoded();
    void DecodeAhead();
    MovieFrame* TakeDue(int64_t frameLength);
    void End();

    std::filesystem::path _file;
    MovieStatus _status = MovieStatus::Stopped;
    std::optional<MovieInfo> _info;
    int64_t _time = 0;
    float _speed = 1;
    bool _isPaused = false, _isHidden = false, _isLooping = false;
    Subject<MovieStatus> _onEnd;

    int _volumeCategory = 0;
    float _volume = 1;
    std::optional<CuePlayer> _soundPlayer; ///< only while a movie has sound
    Playback _sound;
    int64_t _lapStart = 0, _lapLength = 0; ///< microseconds; the length is known once a loop is decoded to its end

    std::shared_ptr<Feed> _feed;
    Task<> _decoding = Done();
    // Frame counters. The frames in between wait in the feed, and the decoder does not touch them.
    size_t _taken = 0, _decoded = 0;
    bool _isAllDecoded = false;
    bool _wasPunctual = true; ///< the last frame arrived within half a frame of its time
};

} // namespace engine
