#pragma once
#include <cstdint>
#include <optional>

namespace engine {

/// A stretch of a clip or timeline that was passed in one go; `from` is above `to` when it runs backwards.
struct Passage {
    double from = 0, to = 0;
    bool includesFrom = false; ///< otherwise it belongs to the passage before

    bool Contains(double time) const {
        return from <= to ? (includesFrom ? time >= from : time > from) && time <= to
                          : (includesFrom ? time <= from : time < from) && time >= to;
    }

    /// What of it lies in a part that begins at `start`, in times since that.
    std::optional<Passage> Within(double start, double length) const;
};

/// Where a clip or timeline stands, and how it moves on.
///
/// In a loop the time goes on growing: its whole part of the length is the number of rounds.
class Playhead {
  public:
    double Time() const { return _time; }
    /// Jumps there. The next frame shows exactly this time; what lies in between does not count as passed.
    void SetTime(double value);

    float Speed() const { return _speed; }
    void SetSpeed(float value) { _speed = value; }

    /// To be called when playing begins: what has come to its end starts again.
    void Begin(double length) { SetTime(_hasEnded ? _speed < 0 ? length : 0 : _time); }

    /// Moves on by seconds of the player's clock, and gives what was passed.
    Passage Advance(double seconds, double length, bool isLooping);

    /// Whether the last step came to the end, or to the start when running backwards.
    bool HasEnded() const { return _hasEnded; }

    /// Grows with every jump, so that whoever calls the game while it goes through a passage can tell that it is over.
    uint32_t Jumps() const { return _jumps; }

    /// The time within the length.
    static double Wrapped(double time, double length, bool isLooping);

    /// Calls for each part of a passage that lies within one round.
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
