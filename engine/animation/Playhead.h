#pragma once
#include <cstdint>
#include <optional>

namespace engine {

/// The time range of a clip or timeline covered by one step; `from` is greater than `to` when playing backwards.
struct Passage {
    double from = 0, to = 0;
    bool includesFrom = false; ///< otherwise it belongs to the previous passage

    bool Contains(double time) const {
        return from <= to ? (includesFrom ? time >= from : time > from) && time <= to
                          : (includesFrom ? time <= from : time < from) && time >= to;
    }

    /// The overlap with a range that begins at `start`, relative to `start`.
    std::optional<Passage> Within(double start, double length) const;
};

/// The position and speed of a clip or timeline.
///
/// In a loop the time keeps growing; time divided by length is the number of completed loops.
class Playhead {
  public:
    double Time() const { return _time; }
    /// Seeks. The next frame shows exactly this time, and events in between are not sent.
    void SetTime(double value);

    float Speed() const { return _speed; }
    void SetSpeed(float value) { _speed = value; }

    /// Call when playback starts; restarts a finished playhead.
    void Begin(double length) { SetTime(_hasEnded ? _speed < 0 ? length : 0 : _time); }

    /// Advances by seconds of the player's clock and returns the range covered.
    Passage Advance(double seconds, double length, bool isLooping);

    /// Whether the last step came to the end, or to the start when running backwards.
    bool HasEnded() const { return _hasEnded; }

    /// Incremented by every seek, so that code sending a passage's events can detect that a callback interrupted it.
    uint32_t Jumps() const { return _jumps; }

    /// The time wrapped into the length.
    static double Wrapped(double time, double length, bool isLooping);

    /// Calls back for each part of a passage that lies within one loop iteration.
    template <class F> static void EachRound(Passage passage, double length, bool isLooping, F&& call) {
        if (!isLooping || length <= 0)
            return call(passage);
        const bool isForward = passage.from <= passage.to;
        const double start = isForward ? 0 : length, end = length - start;
        for (double offset = FirstRound(passage, length);; offset += isForward ? length : -length) {
            double to = passage.to - offset;
            bool isLast = isForward ? to < end : to > end;
            call(Passage{passage.from - offset, isLast ? to : end, passage.includesFrom});
            if (isLast)
                return;
            passage.from = offset + (isForward ? length : -length) + start;
            passage.includesFrom = true;
        }
    }

  private:
    static double FirstRound(const Passage& passage, double length);

    double _time = 0;
    float _speed = 1;
    uint32_t _jumps = 0;
    bool _isFresh = true, _hasEnded = false;
};

} // namespace engine
