#pragma once
#include "engine/sound/effects/SoundEffect.h"

namespace engine {

struct GateSettings {
    float seconds = 0; ///< the period; 0 leaves the gate open
    float open = 0.5f; ///< the fraction of the period that the gate is open
    int start = 0;     ///< changing this number opens the gate now, to align it with the beat
};

/// Switches the sound on and off in a rhythm.
class Gate final : public AdjustableEffect<GateSettings> {
  public:
    void Apply(SoundBlock& block) override {
        const GateSettings& settings = _settings.Receive();
        if (std::exchange(_start, settings.start) != settings.start)
            _position = 0;
        float seconds = settings.seconds;
        bool open = seconds <= 0 || _position < seconds * settings.open;
        _edge.Start(open ? 1 : 0, Fade::Shortest);
        Ramp gain = _edge.Next();
        block.Scale(gain, gain);
        _position += float(SoundBlock::Frames) / SampleRate;
        if (_position >= seconds)
            _position = seconds > 0 ? std::fmod(_position, seconds) : 0;
    }

  private:
    Fade _edge{1};
    float _position = 0; // seconds since the gate opened
    int _start = 0;
};

} // namespace engine
