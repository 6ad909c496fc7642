#pragma once
#include "engine/core/Math.h"

#include <cmath>

namespace engine {

/// The mixer's sample rate in Hz.
constexpr int SampleRate = 48000;

/// A gain that changes linearly within a block.
struct Ramp {
    float from = 1, to = 1;

    friend Ramp operator*(Ramp a, Ramp b) { return {a.from * b.from, a.to * b.to}; }
    bool operator==(const Ramp&) const = default;
};

/// A short block of stereo samples. The mixer always works in whole blocks, so the output does not depend on the
/// device's request sizes, and parameter changes are ramped per block.
struct SoundBlock {
    static constexpr int Frames = 32;

    alignas(32) float left[Frames] = {};
    alignas(32) float right[Frames] = {};

    void Scale(Ramp leftGain, Ramp rightGain) {
        Scale(left, leftGain);
        Scale(right, rightGain);
    }

    void Add(const SoundBlock& other, Ramp gain = {}) {
        float step = (gain.to - gain.from) / Frames;
        for (int i = 0; i < Frames; ++i) {
            float factor = gain.from + step * float(i + 1);
            left[i] += other.left[i] * factor;
            right[i] += other.right[i] * factor;
        }
    }

  private:
    static void Scale(float* samples, Ramp gain) {
        float step = (gain.to - gain.from) / Frames;
        for (int i = 0; i < Frames; ++i)
            samples[i] *= gain.from + step * float(i + 1);
    }
};

/// A value that reaches its target within about 20 ms, to avoid clicks. Without a first value it begins at its target.
class SmoothValue {
  public:
    SmoothValue() = default;
    explicit SmoothValue(float value) : _value(std::isfinite(value) ? value : 0) {}

    float Value() const { return _value; }

    /// Returns the ramp for one block. A NaN target is ignored, because it would poison the output.
    Ramp Follow(float target) {
        if (!std::isfinite(target))
            target = std::isfinite(_value) ? _value : 0;
        if (!std::isfinite(_value))
            _value = target;
        float from = _value;
        _value += (target - _value) * 0.1f;
        if (std::abs(target - _value) < 1e-4f)
            _value = target;
        return {from, _value};
    }

  private:
    float _value = NAN;
};

/// An equal-power fade in or out over a given time.
class Fade {
  public:
    /// Long enough that a cut in the middle of a wave doesn't click.
    static constexpr float Shortest = 0.004f;

    explicit Fade(float position) : _position(position), _target(position) {}

    /// Continues from the current level.
    void Start(float target, float seconds) {
        _target = target;
        _step = float(SoundBlock::Frames) / SampleRate / std::max(Shortest, seconds);
    }

    bool IsSilent() const { return _position == 0 && _target == 0; }

    Ramp Now() const { return {Gain(), Gain()}; }
    Ramp Next() {
        if (_position == _target)
            return Now();
        float from = Gain();
        _position = _position < _target ? std::min(_position + _step, _target) : std::max(_position - _step, _target);
        return {from, Gain()};
    }

  private:
    float Gain() const { return _position == 0 || _position == 1 ? _position : std::sin(_position * Pi / 2); }

    float _position;
    float _target;
    float _step = 0;
};

} // namespace engine
