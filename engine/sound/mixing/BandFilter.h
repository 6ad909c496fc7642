#pragma once
#include "engine/sound/mixing/SoundBlock.h"

namespace engine {

/// A frequency band. Positions 0 to 1 map logarithmically to 20 Hz to 20 kHz; the band from 0 to 1 leaves the sound
/// unchanged.
struct Band {
    float low = 0, high = 1;
};

/// Removes the frequencies outside a band.
class BandFilter {
  public:
    explicit BandFilter(Band band = {}) : _lowEdge(band.low), _highEdge(band.high) {}

    void Apply(SoundBlock& block, Band band) {
        // Near the ends of the range the filters fade in. Even there they shift the sound's phase, which would click.
        constexpr float FadeRange = 0.05f;
        auto share = [](float distance) { return Clamp01(distance / FadeRange); };
        const Ramp low = _lowEdge.Follow(Clamp01(band.low)), high = _highEdge.Follow(Clamp01(band.high));
        if (low != Ramp{0, 0})
            _below.Run(block, low.to, {share(low.from), share(low.to)},
                       [](float sample, float middle, float low) { return sample - middle - low; });
        else
            _below = {};
        if (high != Ramp{1, 1})
            _above.Run(block, high.to, {share(1 - high.from), share(1 - high.to)},
                       [](float, float, float low) { return low; });
        else
            _above = {};
    }

  private:
    /// A state-variable filter, which stays stable while its frequency changes.
    struct Edge {
        float a[2] = {}, b[2] = {};

        template <class Choose> void Run(SoundBlock& block, float position, Ramp share, Choose choose) {
            float g = std::tan(Pi * 20 * std::pow(1000.f, position) / SampleRate), damping = std::sqrt(2.f);
            float a1 = 1 / (1 + g * (g + damping)), a2 = g * a1, a3 = g * a2;
            float* channels[] = {block.left, block.right};
            for (int i = 0; i < SoundBlock::Frames; ++i)
                for (int side = 0; side < 2; ++side) {
                    float& sample = channels[side][i];
                    float rest = sample - b[side];
                    float middle = a1 * a[side] + a2 * rest, low = b[side] + a2 * a[side] + a3 * rest;
                    a[side] = 2 * middle - a[side];
                    b[side] = 2 * low - b[side];
                    sample = Lerp(sample, choose(sample, damping * middle, low),
                                  Lerp(share.from, share.to, float(i + 1) / SoundBlock::Frames));
                }
        }
    };

    SmoothValue _lowEdge, _highEdge;
    Edge _below, _above;
};

} // namespace engine
