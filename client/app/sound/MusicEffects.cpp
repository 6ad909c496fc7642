#include "client/app/sound/MusicEffects.h"

#include "engine/sound/effects/BandPass.h"
#include "engine/sound/effects/Echo.h"
#include "engine/sound/effects/Gate.h"
#include "engine/sound/effects/Reverb.h"
#include "engine/sound/effects/Roll.h"

namespace Zav {
namespace {

/// Each effect has its own bus, so that an echo can fade out while another effect plays.
std::string BusOf(MusicEffectKind kind) { return "Music" + ToText(kind); }

void Set(MusicEffectKind kind, float value, float measureLength, int start) {
    if (kind == MusicEffectKind::None)
        return;
    SoundBus& bus = Mixer::Main().Bus(BusOf(kind));
    switch (kind) {
    case MusicEffectKind::HighPass:
        return bus.Get<BandPass>().Set({value, 1});
    case MusicEffectKind::LowPass:
        return bus.Get<BandPass>().Set({0, value});
    case MusicEffectKind::Reverb:
        bus.Get<Reverb>().Set({.seconds = 0.5f + 2 * value, .dry = 1 - value / 2});
        return;
    case MusicEffectKind::Echo:
        return bus.Get<Echo>().Set({.seconds = value * measureLength});
    case MusicEffectKind::Roll:
        return bus.Get<Roll>().Set({.seconds = value * measureLength, .start = start});
    case MusicEffectKind::Trans:
        return bus.Get<Gate>().Set({.seconds = value > 0 ? measureLength / value : 0, .start = start});
    case MusicEffectKind::None:
        return;
    }
}

} // namespace

float MusicEffectConfig::ValueAt(float parameter) const {
    parameter = Clamp01(parameter);
    return IsExponential && Min > 0 && Max > 0 ? Min * std::pow(Max / Min, parameter) : Lerp(Min, Max, parameter);
}

void MusicEffects::Update(CuePlayer& player, const IEffectData* data, bool isNew, float measureLength) {
    static const MusicEffectConfig none;
    const size_t type = data ? size_t(data->EffectType()) : 0;
    const MusicEffectConfig& effect = _config && type < _config->Effects.size() ? _config->Effects[type] : none;
    if (isNew)
        ++_start;
    Set(effect.Kind, effect.ValueAt(data ? data->EffectParameter() : 0), measureLength, _start);
    if (_kind == effect.Kind)
        return;
    auto send = [&player](MusicEffectKind kind, float level) {
        player.SetSend(kind == MusicEffectKind::None ? std::string(Mixer::Output) : BusOf(kind), level);
    };
    send(_kind, 0);
    send(_kind = effect.Kind, 1);
    player.Apply();
}

} // namespace Zav
