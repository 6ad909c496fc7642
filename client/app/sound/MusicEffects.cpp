#include "client/app/sound/MusicEffects.h"

#include "engine/sound/effects/BandPass.h"
#include "engine/sound/effects/Echo.h"
#include "engine/sound/effects/Gate.h"
#include "engine/sound/effects/Reverb.h"
#include "engine/sound/effects/Roll.h"

namespace Zav {
namespace {

/// The nearest value that divides a measure into halves, quarters, eighths and so on.
float ToBeat(float value) { return value > 0 ? std::exp2(std::round(std::log2(value))) : 0; }

/// Filtered music is less loud. Gives back most of what it has lost.
float GetMakeUpVolume(const Band& band) {
    const float removed = std::max(band.low, 1 - band.high);
    return std::exp2(1.5f * removed * removed);
}

} // namespace

float MusicEffectConfig::ValueAt(float parameter) const {
    parameter = Clamp01(parameter);
    return IsExponential && Min > 0 && Max > 0 ? Min * std::pow(Max / Min, parameter) : Lerp(Min, Max, parameter);
}

void MusicEffects::Update(const IEffectData* data, bool isNew, const MusicRhythm& rhythm) {
    using Kind = MusicEffectKind;
    static const MusicEffectConfig none;
    const size_t type = data ? size_t(data->EffectType()) : 0;
    const MusicEffectConfig& effect = _config && type < _config->Effects.size() ? _config->Effects[type] : none;
    const float value = effect.ValueAt(data ? data->EffectParameter() : 0);
    auto valueOf = [&](Kind kind, float neutral = 0) { return effect.Kind == kind ? value : neutral; };

    const float slice = ToBeat(valueOf(Kind::Roll));
    if (std::exchange(_slice, slice) < slice || isNew) {
        // The player is never exactly on the beat, but the slice must be.
        constexpr int Steps = 16;
        const double step = double(rhythm.measureSeconds) * SampleRate / Steps;
        const double now = Mixer::Main().AudibleFrame();
        _sliceStart = step > 0 ? rhythm.measureStart + std::round((now - rhythm.measureStart) / step) * step : now;
    }

    // With these levels the music stays about as loud as it is.
    SoundBus& bus = Mixer::Main().Bus(Bus);
    const Band band{valueOf(Kind::HighPass), valueOf(Kind::LowPass, 1)};
    bus.Get<BandPass>().Set(band);
    bus.SetVolume(GetMakeUpVolume(band));
    bus.Get<Roll>().Set({.seconds = slice * rhythm.measureSeconds, .start = _sliceStart});
    const float times = ToBeat(valueOf(Kind::Trans));
    bus.Get<Gate>().Set(
        {.seconds = times > 0 ? rhythm.measureSeconds / times : 0, .open = 0.6f, .beat = rhythm.measureStart});
    // Without repeats the echo records the song alone, so that it can begin at any time.
    const float interval = valueOf(Kind::Echo) * rhythm.measureSeconds;
    bus.Get<Echo>().Set(interval > 0 ? EchoSettings{.seconds = interval, .feedback = 0.4f, .level = 0.35f, .dry = 0.75f}
                                     : EchoSettings{.seconds = 0, .feedback = 0, .level = 0, .dry = 1});
    const float room = valueOf(Kind::Reverb);
    bus.Get<Reverb>().Set({.seconds = 0.5f + 2 * room, .level = 0.8f * room, .dry = 1 - 0.6f * room});
}

} // namespace Zav
