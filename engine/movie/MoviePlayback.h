#pragma once
#include "engine/core/Task.h"
#include "engine/movie/MovieDecoder.h"

#include <filesystem>

namespace engine {

enum class MovieStatus {
    Stopped,
    Preparing, ///< until the first picture is there
    Playing,   ///< also at speed 0
    Ended,
    Failed, ///< the file is missing or damaged, which was reported
};

/// The clock of a movie, and the pictures that are due by it. Other threads decode some of them ahead. Nobody waits for
/// those: on a machine that is too slow the pictures come late, and the clock goes on.
class MoviePlayback {
  public:
    static constexpr float HighestSpeed = 3;

    /// Stops what is played.
    void SetFile(std::filesystem::path file);

    /// From the beginning, also when it is playing.
    void Play();
    /// Closes the file.
    void Stop();

    MovieStatus Status() const { return _status; }
    /// Known from the first picture of a file on.
    const std::optional<MovieInfo>& Info() const { return _info; }
    /// The place in the movie, in microseconds.
    int64_t Time() const { return _time; }

    /// From 0, at which it waits, to `HighestSpeed`.
    float Speed() const { return _speed; }
    void SetSpeed(float value) { _speed = value > 0 ? std::min(value, HighestSpeed) : 0; }

    /// Lets so many seconds pass. Gives the picture to show if that is a new one; its pixels may be taken away.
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
    // Counts of pictures. Those in between wait in the feed, where the decoder leaves them alone.
    size_t _taken = 0, _decoded = 0;
    bool _isAllDecoded = false;
    bool _wasPunctual = true; ///< the last picture came in the first half of a frame after its time
};

} // namespace engine
