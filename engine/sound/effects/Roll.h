#pragma once
#include "engine/sound/effects/SoundEffect.h"

namespace engine {

struct RollSettings {
    float seconds = 0; ///< the length of the repeated slice, up to 2; 0 bypasses the effect
    double start = 0;  ///< the mixer frame at which the slice begins; changing it takes a new slice
};

/// Repeats a short slice of the sound in a rhythm. The slice is heard once as it is played, and then again and again.
class Roll final : public AdjustableEffect<RollSettings> {
  public:
    void Apply(SoundBlock& block, int64_t frame) override {
        const RollSettings& settings = _settings.Receive();
        const int length = std::clamp(Truncate(settings.seconds * SampleRate), 0, _line.Size());
        const int ago = double(frame) < settings.start + length ? 0 : length; // 0: what is played now
        if (_share == 1 && ago != _ago) {
            _before = _ago;
            _ago = ago;
            _share = 0;
        }
        // The line holds what was heard, so a slice that was heard again can be heard once more.
        for (int i = 0; i < SoundBlock::Frames; ++i) {
            if (_ago > 0 || _share < 1) {
                const float left = block.left[i], right = block.right[i];
                block.left[i] = Lerp(_before ? _line.Left(_before) : left, _ago ? _line.Left(_ago) : left, _share);
                block.right[i] = Lerp(_before ? _line.Right(_before) : right, _ago ? _line.Right(_ago) : right, _share);
                _share = std::min(_share + 1.f / Crossing, 1.f);
            }
            _line.Push(block.left[i], block.right[i]);
        }
    }

  private:
    static constexpr int Crossing = 192; // 4 ms

    DelayLine _line{2};
    int _ago = 0, _before = 0; // how many frames ago the repeated sound was heard, and that of before the cross-fade
    float _share = 1;          // the weight of the current one
};

} // namespace engine
