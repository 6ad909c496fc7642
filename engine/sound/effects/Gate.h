#pragma once
#include "engine/sound/effects/SoundEffect.h"

namespace engine {

struct GateSettings {
    float seconds = 0; ///< the period; 0 leaves the gate open
    float open = 0.5f; ///< the fraction of the period that the gate is open
    double beat = 0;   ///< a mixer frame at which a period begins, in the past or in the future
};

/// Switches the sound on and off in a rhythm.
class Gate final : public AdjustableEffect<GateSettings> {
  public:
    void Apply(SoundBlock& block, int64_t frame) override {
        // Opens a little early, so that the attack of what is played on the beat is heard in full.
        constexpr double Early = 2 * Fade::Shortest;
        const GateSettings& settings = _settings.Receive();
        const double periods =
            settings.seconds > 0 ? ((double(frame) - settings.beat) / SampleRate + Early) / settings.seconds : 0;
        _edge.Start(periods - std::floor(periods) < settings.open ? 1 : 0, Fade::Shortest);
        Ramp gain = _edge.Next();
        block.Scale(gain, gain);
    }

  private:
    Fade _edge{1};
};

} // namespace engine
