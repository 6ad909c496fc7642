#pragma once
#include <filesystem>
#include <functional>

namespace engine {

/// Plays touches from a file at their times, so that whole songs can be played without a person.
///
/// One change a line, in their order: the time in seconds, `down`, `move` or `up`, a name for the finger, and but for
/// `up` its place from 0 to 1 in the largest area of 16 to 9 in the middle of the screen. `press` and `release` are for
/// the keys of `KeyFingers`. What follows a # is a remark:
///
///     12.480 down left 0.27 0.60
///     12.530 up left
///     12.600 press Space
class TouchScript {
  public:
    /// Reads a file and begins to play it. An error names the line that is wrong.
    static void Start(const std::filesystem::path& file);

    /// The times are those of this clock, such as that of a song, and not counted from the start.
    static void SetClock(std::function<double()> clock);

    /// Only `Input` calls these.
    static void Play();
    static void Shutdown();
};

} // namespace engine
