#pragma once
#include "engine/sound/effects/SoundEffect.h"

namespace engine {

struct EchoSettings {
    float seconds = 0.25f; ///< between two repeats, up to 2
    float feedback = 0.5f; ///< the level of each repeat relative to the previous one, below 1
    float level = 0.5f;    ///< of the first repeat
    float dry = 1;         ///< the level of the original sound
};

/// Repeats the sound, fainter each time.
class Echo final : public AdjustableEffect<EchoSettings> {
  public:
    void Apply(SoundBlock& block, int64_t) override {
        const EchoSettings& settings = _settings.Receive();
        int due = std::clamp(Truncate(settings.seconds * SampleRate), SoundBlock::Frames, _line.Size());
        if (_share == 1 && due != _delay) { // cross-fades to the new delay, so that the pitch never bends
            _before = _delay;
            _delay = due;
            _share = 0;
        }
        Ramp dry = _dry.Follow(settings.dry), level = _level.Follow(settings.level);
        float feedback = _feedback.Follow(std::clamp(settings.feedback, 0.f, 0.98f)).to;
        SoundBlock repeats;
        for (int i = 0; i < SoundBlock::Frames; ++i) {
            repeats.left[i] = Lerp(_line.Left(_before), _line.Left(_delay), _share);
            repeats.right[i] = Lerp(_line.Right(_before), _line.Right(_delay), _share);
            _line.Push(block.left[i] + feedback * repeats.left[i], block.right[i] + feedback * repeats.right[i]);
            _share = std::min(_share + 1.f / 960, 1.f);
        }
        block.Scale(dry, dry);
        block.Add(repeats, level);
    }

  private:
    DelayLine _line{2};
    int _delay = SampleRate / 4, _before = _delay;
    float _share = 1; // the weight of the current delay
    SmoothValue _dry{1}, _level, _feedback;
};

} // namespace engine
