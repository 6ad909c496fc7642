/*
 * Answers a device's requests with mixed sound and reports each to the clock. `Pull` lets the
 * mixer render directly when both rates are equal; otherwise `Convert` moves through the mixer's
 * frames, which `TakeFrame` fetches in blocks, and weights the last 32 of them. The time of each
 * request also shows whether the device stood still, which stays flagged until `StartClock` is
 * called again.
 */
#include "engine/sound/DeviceFeed.h"

#include <numeric>

namespace engine {

// With a mixer rate of 48000, a device at 44100 has 147 phases and 160 steps, as the common
// divisor is 300. Equal rates give 1 and 1.
DeviceFeed::DeviceFeed(Mixer& mixer, int rate, int latency, std::function<double()> testTime)
    : _mixer(mixer), _rate(rate), _latency(latency), _testTime(std::move(testTime)), _first(mixer.Frame()),
      _phases(rate / std::gcd(rate, SampleRate)), _steps(SampleRate / std::gcd(rate, SampleRate)) {
    // A windowed sinc, which keeps what both rates can carry.
    const float share = std::min(1.f, float(rate) / SampleRate);
    for (int phase = 0; phase < _phases; ++phase) {
        std::array<float, Taps> weights;
        for (int tap = 0; tap < Taps; ++tap) {
            const float distance = Pi * (float(tap - Taps / 2 + 1) - float(phase) / float(_phases));
            const float sinc = distance == 0 ? 1 : std::sin(share * distance) / (share * distance);
            weights[size_t(tap)] = sinc * (0.5f + 0.5f * std::cos(distance / (Taps / 2)));
        }
        // Dividing by the sum keeps the level equal in all phases; otherwise it would ripple as
        // the phase changes.
        const float sum = std::accumulate(weights.begin(), weights.end(), 0.f);
        for (float weight : weights)
            _weights.push_back(weight / sum);
    }
    StartClock();
}

void DeviceFeed::StartClock() {
    _clock = std::make_shared<SoundClock>(int(int64_t(_latency) * SampleRate / _rate), _testTime);
    // The new clock learns of the last request, so it need not wait for the next one to know a
    // position.
    if (_last.count > 0)
        _clock->Pull(_last.frame, _last.count, _last.time);
    _mixer.SetClock(_clock);
    _isInterrupted = false;
}

void DeviceFeed::Pull(float* samples, int frames) {
    const double now = _clock->Now();
    if (_phases == _steps)
        _mixer.Render(samples, frames);
    else
        Convert(samples, frames);
    // Some devices request several buffers in a row, which count as one request.
    const bool isSameCall = _pulled > 0 && now - _lastPull < double(frames) / _rate / 4;
    _lastPull = now;
    if (!isSameCall)
        NoticeInterruption(now);
    // Computed from the total, so rounding does not add up: at 147 to 160, requests of 512 frames
    // advance by 557, 557, 557 and then 558.
    const auto position = [this] { return _first + _pulled * _steps / _phases; };
    const int64_t start = position();
    _pulled += frames;
    const int count = int(position() - start);
    _clock->Pull(start, count, now);
    if (isSameCall)
        _last.count += count;
    else
        _last = {start, count, now};
}

/// The clock takes late requests for jitter, and would need seconds to notice that the sound is behind.
void DeviceFeed::NoticeInterruption(double now) {
    constexpr double Jitter = 0.015;
    constexpr int Several = 6;
    if (_pulled == 0)
        _begin = now;
    // `_pulled` does not include the current request yet, so the first one has a delay of 0.
    const double delay = now - _begin - double(_pulled) / _rate;
    if (delay < _usualDelay + Jitter) {
        _usualDelay += (delay - _usualDelay) * 0.02; // the device's clock differs a little from the computer's
        _lateRequests = 0;
    } else if (++_lateRequests == Several) {
        _usualDelay = delay;
        _isInterrupted = true;
    }
}

void DeviceFeed::Convert(float* samples, int frames) {
    for (int i = 0; i < frames; ++i) {
        // At 147 to 160 the phase goes from 0 to 13 with one frame taken, and from 143 to 9 with
        // two.
        for (_phase += _steps; _phase >= _phases; _phase -= _phases)
            TakeFrame();
        const float* weights = &_weights[size_t(_phase * Taps)];
        float left = 0, right = 0;
        for (int tap = 0; tap < Taps; ++tap) {
            left += weights[tap] * _taps[size_t(tap) * 2];
            right += weights[tap] * _taps[size_t(tap) * 2 + 1];
        }
        *samples++ = left;
        *samples++ = right;
    }
}

void DeviceFeed::TakeFrame() {
    if (_taken == SoundBlock::Frames) {
        _mixer.Render(_block.data(), SoundBlock::Frames);
        _taken = 0;
    }
    std::copy(_taps.begin() + 2, _taps.end(), _taps.begin());
    std::copy_n(_block.begin() + _taken++ * 2, 2, _taps.end() - 2);
}

} // namespace engine
