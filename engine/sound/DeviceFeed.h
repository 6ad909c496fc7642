#pragma once
#include "engine/sound/Mixer.h"

namespace engine {

/// Gives a device what the mixer mixes, at the device's own rate, and keeps the clock that tells what is audible.
///
/// It converts the rate itself: behind a hidden conversion, nobody knows how much of the sound still waits there.
class DeviceFeed {
  public:
    /// `latency` is the number of the device's frames still buffered when it requests more. A test that simulates the
    /// device supplies its own time source.
    DeviceFeed(Mixer& mixer, int rate, int latency, std::function<double()> testTime = {});
    DeviceFeed(const DeviceFeed&) = delete;
    DeviceFeed& operator=(const DeviceFeed&) = delete;

    /// Whether the device has stood still for a moment, so that all that follows is heard later than the clock says.
    bool WasInterrupted() const { return _isInterrupted; }
    /// Gives the mixer a new clock. For the main thread, while the device requests nothing.
    void StartClock();

    /// Answers a request of the device, on its thread, with interleaved stereo.
    void Pull(float* samples, int frames);

  private:
    static constexpr int Taps = 32; // frames of the mixer that one of the device is computed from

    void NoticeInterruption(double now);
    void Convert(float* samples, int frames);
    void TakeFrame();

    Mixer& _mixer;
    int _rate, _latency;
    std::function<double()> _testTime;
    std::shared_ptr<SoundClock> _clock;
    int64_t _first;      // the mixer's frame at the start
    int64_t _pulled = 0; // frames of the device

    struct Request {
        int64_t frame; // of the mixer, like the count
        int count = 0;
        double time;
    };
    Request _last;
    double _lastPull = 0;
    double _begin = 0;      // the time of the first request
    double _usualDelay = 0; // of the requests, compared with the rate
    int _lateRequests = 0;  // in a row
    std::atomic<bool> _isInterrupted = false;

    // For `_steps` frames of the mixer the device plays `_phases`.
    int _phases, _steps;
    int _phase = 0;              // where between two frames of the mixer the next one of the device is
    std::vector<float> _weights; // of the taps, for each phase
    std::array<float, Taps * 2> _taps{};
    std::array<float, SoundBlock::Frames * 2> _block{};
    int _taken = SoundBlock::Frames; // frames of the block
};

} // namespace engine
