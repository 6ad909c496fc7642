#pragma once
#include "engine/sound/mixing/Mailbox.h"
#include "engine/sound/mixing/SoundBlock.h"

#include <chrono>
#include <cstdint>
#include <functional>

namespace engine {

/// Tells which frame of the mixer is heard now, while a sound device pulls it.
///
/// A device asks for the next frames when it has played some; but the call comes a little early or late, and some
/// devices ask for several pieces in a row. So the clock lays a smooth line through the moments of the calls, which
/// follows the true speed of the device, and reads that line between the calls. Times are seconds of one steady clock.
class SoundClock {
  public:
    /// `latency` is the number of frames that lie in the device when it asks for more. A test that plays the device on
    /// the main thread brings its own time.
    explicit SoundClock(int latency = 0, std::function<double()> testTime = {})
        : _latency(latency), _testTime(std::move(testTime)) {}

    bool IsRealTime() const { return !_testTime; }
    double Now() const {
        using namespace std::chrono;
        return _testTime ? _testTime() : duration<double>(steady_clock::now().time_since_epoch()).count();
    }

    /// The device asks for frames, the first of which is `frame`. For the thread that renders.
    void Pull(int64_t frame, int count, double now) {
        double length = double(count) / SampleRate;
        bool sameCall = _line.end > 0 && now - _lastCall < length / 4;
        _lastCall = now;
        if (sameCall) {
            _line.end = frame + count;
            _newLine.Send(_line);
            return;
        }
        double due = _line.time + double(frame - _line.frame) * _line.frameLength;
        double late = now - due;
        if (_line.end == 0 || std::abs(late) > 0.1) { // the first call, or the device stood still
            due = now;
            late = 0;
            _age = 0;
        }
        // A loop of second order. It corrects itself quickly at first and then only with what lasts for seconds.
        _age += length;
        double width = std::min(2 * Pi * std::max(0.2, 0.5 / _age) * length, 0.5);
        _line.time = due + std::sqrt(2.) * width * late;
        _line.frameLength += width * width * late / count;
        _line.frame = frame;
        _line.end = frame + count;
        _newLine.Send(_line);
    }

    /// The frame that is heard at a time; never one that was not mixed yet.
    double Heard(double now) {
        const Line& line = _newLine.Receive();
        double frame = double(line.frame) + (now - line.time) / line.frameLength - _latency;
        return std::clamp(frame, 0.0, double(line.end));
    }

  private:
    struct Line {
        int64_t frame = 0;
        double time = 0; ///< when the device asked for that frame, smoothed
        double frameLength = 1. / SampleRate;
        int64_t end = 0; ///< of the frames that were mixed
    };

    int _latency;
    std::function<double()> _testTime;
    Line _line;
    double _lastCall = 0;
    double _age = 0; // seconds that the line has followed the device
    Mailbox<Line> _newLine;
};

} // namespace engine
