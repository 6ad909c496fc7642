#pragma once
#include "engine/sound/mixing/Mailbox.h"
#include "engine/sound/mixing/SoundBlock.h"

#include <chrono>
#include <cstdint>
#include <functional>

namespace engine {

/// Estimates which mixer frame is audible now, while a sound device pulls the mixer.
///
/// Device callbacks jitter, and some devices request several buffers in a row. The clock therefore fits a smooth line
/// through the callback times, which tracks the device's true rate, and interpolates along it. Times are seconds of one
/// steady clock.
class SoundClock {
  public:
    /// `latency` is the number of frames still buffered in the device when it requests more. A test that simulates the
    /// device supplies its own time source.
    explicit SoundClock(int latency = 0, std::function<double()> testTime = {})
        : _latency(latency), _testTime(std::move(testTime)) {}

    bool IsRealTime() const { return !_testTime; }
    double Now() const {
        using namespace std::chrono;
        return _testTime ? _testTime() : duration<double>(steady_clock::now().time_since_epoch()).count();
    }

    /// Records a device request for frames starting at `frame`. For the audio thread.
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
        if (_line.end == 0 || std::abs(late) > 0.1) { // the first call, or the device stalled
            due = now;
            late = 0;
            _age = 0;
        }
        // A second-order control loop: it adapts quickly at first, then only to drift that lasts for seconds.
        _age += length;
        double width = std::min(2 * Pi * std::max(0.2, 0.5 / _age) * length, 0.5);
        _line.time = due + std::sqrt(2.) * width * late;
        _line.frameLength += width * width * late / count;
        _line.frame = frame;
        _line.end = frame + count;
        _newLine.Send(_line);
    }

    /// The frame audible at a time; never one that is not mixed yet.
    double Heard(double now) {
        const Line& line = _newLine.Receive();
        double frame = double(line.frame) + (now - line.time) / line.frameLength - _latency;
        return std::clamp(frame, 0.0, double(line.end));
    }

  private:
    struct Line {
        int64_t frame = 0;
        double time = 0; ///< when the device requested that frame, smoothed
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
