#pragma once
#include "engine/core/Error.h"
#include "engine/sound/SoundMeter.h"
#include "engine/sound/effects/SoundEffect.h"

#include <memory>
#include <string>

namespace engine {

/// Sums sounds and applies effects on their way to the output.
///
/// `bus.Get<Echo>().Set({.seconds = 0.3f})` adds an echo to a bus.
class SoundBus {
  public:
    explicit SoundBus(std::string name) : _name(std::move(name)) {}

    const std::string& Name() const { return _name; }
    void SetVolume(float volume) { _volume = volume; }

    /// Returns the bus's effect of this type, appending it on first use.
    template <class Effect> Effect& Get() {
        int count = _effectCount;
        for (int i = 0; i < count; ++i)
            if (auto* effect = dynamic_cast<Effect*>(_effects[size_t(i)].get()))
                return *effect;
        if (size_t(count) == _effects.size())
            throw Error("bus " + _name + " has too many effects");
        auto made = std::make_unique<Effect>();
        Effect& effect = *made;
        _effects[size_t(count)] = std::move(made);
        _effectCount = count + 1;
        return effect;
    }

  private:
    friend class Mixer;

    /// Runs on the audio thread.
    void Apply(SoundBlock& block, int64_t frame) {
        int count = _effectCount.load(std::memory_order_acquire);
        for (int i = 0; i < count; ++i)
            _effects[size_t(i)]->Apply(block, frame);
        Ramp volume = _gain.Follow(_volume.load(std::memory_order_relaxed));
        if (volume != Ramp())
            block.Scale(volume, volume);
        _meter.Record(block, frame);
    }

    std::string _name;
    std::atomic<float> _volume = 1;
    SmoothValue _gain{1};
    std::array<std::unique_ptr<SoundEffect>, 8> _effects; // only grows
    std::atomic<int> _effectCount = 0;
    SoundMeter _meter;
};

} // namespace engine
