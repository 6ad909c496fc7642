/*
 * Turns frame times into a position and the range that a step covers, from which callers tell what
 * to send.
 */
#include "engine/animation/Playhead.h"

#include <algorithm>
#include <cmath>

namespace engine {

std::optional<Passage> Passage::Within(double start, double length) const {
    // A passage from 0.9 to 1.2 over a part that starts at 1 becomes 0 to 0.2 with 0 included, so
    // an event at the part's very beginning is sent.
    Passage part{std::clamp(from - start, 0.0, length), std::clamp(to - start, 0.0, length), includesFrom};
    if (part.from != from - start) // the passage enters the part on the way
        part.includesFrom = true;
    // Clamping turns a passage that misses the part into an empty one at its edge, which would
    // still contain an event there.
    bool isOutside = std::max(from, to) < start || std::min(from, to) > start + length;
    return isOutside ? std::nullopt : std::optional(part);
}

void Playhead::SetTime(double value) {
    _time = std::isfinite(value) ? value : 0;
    _isFresh = true;
    _hasEnded = false;
    ++_jumps;
}

Passage Playhead::Advance(double seconds, double length, bool isLooping) {
    // The first step after a seek stands still and includes its own time, so an event exactly
    // there is not lost.
    if (_isFresh) {
        _isFresh = false;
        return {_time, _time, true};
    }
    const double from = _time;
    _time += seconds * _speed;
    if (!std::isfinite(_time)) // for example, a speed that was divided by 0
        _time = isLooping ? from : _speed < 0 ? 0 : length;
    _hasEnded = !isLooping && ((_speed > 0 && _time >= length) || (_speed < 0 && _time <= 0));
    if (!isLooping)
        _time = std::clamp(_time, 0.0, length);
    return {from, _time};
}

double Playhead::Wrapped(double time, double length, bool isLooping) {
    return isLooping && length > 0 ? time - std::floor(time / length) * length : std::clamp(time, 0.0, length);
}

double Playhead::FirstRound(const Passage& passage, double length) {
    double round = passage.from / length;
    // Backwards, a time on a boundary belongs to the iteration below it: from 2 with length 1
    // gives 1, where forwards gives 2.
    return (passage.from <= passage.to ? std::floor(round) : std::ceil(round) - 1) * length;
}

} // namespace engine
