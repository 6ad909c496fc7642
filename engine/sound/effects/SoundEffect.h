#pragma once
#include "engine/sound/mixing/Mailbox.h"
#include "engine/sound/mixing/SoundBlock.h"

#include <vector>

namespace engine {

/// An effect on a bus.
class SoundEffect {
  public:
    virtual ~SoundEffect() = default;

    /// Runs on the audio thread. `frame` is the mixer's frame at which the block begins.
    virtual void Apply(SoundBlock& block, int64_t frame) = 0;
};

/// An effect whose settings the game may change in every frame.
template <class T> class AdjustableEffect : public SoundEffect {
  public:
    using Settings = T;
    void Set(const Settings& settings) { _settings.Send(settings); }

  protected:
    Mailbox<Settings> _settings;
};

/// A ring buffer of a bus's recent samples.
class DelayLine {
  public:
    explicit DelayLine(float seconds) : _left(size_t(seconds * SampleRate)), _right(_left.size()) {}

    int Size() const { return int(_left.size()); }

    /// Writes the next frame.
    void Push(float left, float right) {
        _left[_next] = left;
        _right[_next] = right;
        _next = _next + 1 == _left.size() ? 0 : _next + 1;
    }
    /// The sample written that many frames ago: 1 is the newest.
    float Left(int ago) const { return _left[Index(ago)]; }
    float Right(int ago) const { return _right[Index(ago)]; }

  private:
    size_t Index(int ago) const {
        size_t frames = size_t(ago);
        return _next >= frames ? _next - frames : _next + _left.size() - frames;
    }

    std::vector<float> _left, _right;
    size_t _next = 0;
};

} // namespace engine
