#pragma once
#include <filesystem>
#include <functional>

namespace engine {

/// Replays timed touches from a file, so that whole songs can be played unattended.
///
/// One event per line, in time order: the time in seconds, `down`, `move` or `up`, a finger name and, except for `up`,
/// a position from 0 to 1 within the largest centred 16:9 area. `press` and `release` are for the keys of `KeyFingers`.
/// A # starts a comment:
///
///     12.480 down left 0.27 0.60
///     12.530 up left
///     12.600 press Space
class TouchScript {
  public:
    /// Reads a file and starts replaying it. Errors name the faulty line.
    static void Start(const std::filesystem::path& file);

    /// Interprets the times on this clock, such as a song's, instead of from the start.
    static void SetClock(std::function<double()> clock);

    /// Only `Input` calls these.
    static void Play();
    static void Shutdown();
};

} // namespace engine
