#pragma once
#include "engine/core/Task.h"
#include "engine/movie/MovieDecoder.h"

#include <filesystem>

namespace engine {

enum class MovieStatus {
    Stopped,
    Preparing, ///< until the first frame is decoded
    Playing,   ///< also at speed 0
    Ended,
    Failed, ///< the file is missing or damaged; the error was logged
};

/// A movie's clock and its due frames. Worker threads decode ahead; on a slow machine frames arrive late while the
/// clock keeps running.
class MoviePlayback {
  public:
    static constexpr float HighestSpeed = 3;

    /// Stops the current movie.
    void SetFile(std::filesystem::path file);

    /// From the beginning, also when it is playing.
    void Play();
    /// Closes the file.
    void Stop();

    MovieStatus Status() const { return _status; }
    /// Available once the first frame is decoded.
    const std::optional<MovieInfo>& Info() const { return _info; }
    /// The playback position in microseconds.
    int64_t Time() const { return _time; }

    /// From 0, at which it waits, to `HighestSpeed`.
    float Speed() const { return _speed; }
    void SetSpeed(float value) { _speed = value > 0 ? std::min(value, HighestSpeed) : 0; }

    /// Advances the clock. Returns the frame to show if it is new; the caller may take its pixels.
    MoviePicture* Advance(double seconds);

  private:
    struct Feed;

    void TakeDecoded();
    void DecodeAhead();
    MoviePicture* TakeDue(int64_t frameLength);
    void End();

    std::filesystem::path _file;
    MovieStatus _status = MovieStatus::Stopped;
    std::optional<MovieInfo> _info;
    int64_t _time = 0;
    float _speed = 1;

    std::shared_ptr<Feed> _feed;
    Task<> _decoding = Done();
    // Frame counters. The frames in between wait in the feed, and the decoder does not touch them.
    size_t _taken = 0, _decoded = 0;
    bool _isAllDecoded = false;
    bool _wasPunctual = true; ///< the last frame arrived within half a frame of its time
};

} // namespace engine
