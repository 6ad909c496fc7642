#pragma once
#include "engine/sound/effects/SoundEffect.h"

namespace engine {

struct RollSettings {
    float seconds = 0; ///< the length of the repeated slice, up to 2; 0 bypasses the effect
    int start = 0;     ///< changing this number starts a new slice now
};

/// Captures a short slice of the sound and repeats it rhythmically.
class Roll final : public AdjustableEffect<RollSettings> {
  public:
    void Apply(SoundBlock& block) override {
        const RollSettings& settings = _settings.Receive();
        int length = std::clamp(Truncate(settings.seconds * SampleRate), 0, _line.Size() - 2 * Crossing);
        bool starts = std::exchange(_start, settings.start) != settings.start;
        if (starts || (length == 0) != (_length == 0)) {
            _piece = _written;
            GoTo(_piece);
        }
        _length = length;

        for (int i = 0; i < SoundBlock::Frames; ++i) {
            // The slice is captured as it first plays, and kept until the next one starts.
            if (length == 0 || _written - _piece < _line.Size() - Crossing) {
                _line.Push(block.left[i], block.right[i]);
                ++_written;
            }
            if (length > 0 && _heard - _piece >= length)
                GoTo(_piece);
            int heard = Ago(_heard++), leaving = Ago(_leaving++);
            block.left[i] = Lerp(_line.Left(leaving), _line.Left(heard), _share);
            block.right[i] = Lerp(_line.Right(leaving), _line.Right(heard), _share);
            _share = std::min(_share + 1.f / Crossing, 1.f);
        }
    }

  private:
    static constexpr int Crossing = 192; // 4 ms

    void GoTo(int64_t frame) {
        if (frame == _heard)
            return;
        _leaving = _heard;
        _heard = frame;
        _share = 0;
    }
    int Ago(int64_t frame) const { return int(std::clamp<int64_t>(_written - frame, 1, _line.Size())); }

    DelayLine _line{2};
    int64_t _written = 0; // frames written to the delay line
    int64_t _piece = 0;   // where the piece begins
    int64_t _heard = 0;   // the next frame to be heard
    int64_t _leaving = 0; // the previous read position, during a cross-fade
    float _share = 1;     // the weight of the current position
    int _length = 0;
    int _start = 0;
};

} // namespace engine
