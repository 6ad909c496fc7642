#include "client/live/stage/effects/TapEffectManagerBase.h"

#include "client/live/options/Option.h"
#include "engine/scene/Template.h"

COMPONENT(Zav::TapEffectConfig)
COMPONENT(Zav::TapEffectManagerBase)

namespace Zav {

Task<> TapEffectManagerBase::InitializeAsync(std::optional<int> tapEffectType, bool isPreloadMaterial) {
    const Option& option = Option::Current();
    if (!option.ShowTapEffect)
        co_return;
    const int design = tapEffectType.value_or(option.TapEffectTypeClamped());
    const auto config = co_await Template::LoadAsync<TapEffectConfig>(Format("live/tap_effect_{0:D2}", design + 1));
    _config = config->Instantiate<TapEffectConfig>(&transform());
    _config->gameObject().SetActive(false);
    for (const TapEffectConfig::Data& data : _config->DataList)
        for (NoteType type : data.TargetTypes)
            _dataDic[type] = &data;
    if (isPreloadMaterial)
        co_await PreloadAsync();
}

Task<> TapEffectManagerBase::PreloadAsync() {
    auto showFor = [this](const Ptr<TapEffect>& baseEffect) -> TapEffect& {
        TapEffect& effect = GetEffect(baseEffect);
        effect.gameObject().SetActive(true);
        return effect;
    };
    std::vector<Ptr<TapEffect>> endless;
    for (const TapEffectConfig::Data& data : _config->DataList) {
        for (const Ptr<TapEffect>& baseEffect : data.TapEffects)
            if (baseEffect)
                showFor(baseEffect); // it ends by itself
        if (data.HoldEffect)
            endless.emplace_back(showFor(data.HoldEffect));
    }
    for (const Ptr<SlideFlickEffect>& baseEffect : _config->SlideFlickEffects)
        if (baseEffect)
            endless.emplace_back(showFor(baseEffect));
    co_await NextFrame(DestroyToken());
    for (const Ptr<TapEffect>& effect : endless)
        effect->gameObject().SetActive(false);
}

TapEffect& TapEffectManagerBase::GetEffect(const Ptr<TapEffect>& baseEffect) {
    auto buffer = _buffers.find(baseEffect.Get());
    if (buffer == _buffers.end())
        buffer = _buffers.try_emplace(baseEffect.Get(), baseEffect, 8, Ptr<Transform>(transform())).first;
    return buffer->second.Get();
}

TapEffect& TapEffectManagerBase::PlayEffect(const Ptr<TapEffect>& baseEffect, Vector3 position) {
    TapEffect& effect = GetEffect(baseEffect);
    effect.transform().SetLocalPosition(position);
    effect.gameObject().SetActive(true);
    return effect;
}

void TapEffectManagerBase::PlayPerfect(NoteType type, Vector3 position) {
    const auto* data = FindData(type);
    if (const auto effect = data ? Find(data->TapEffects, int(Evaluation::Perfect)) : nullptr)
        PlayEffect(effect, position);
}

void TapEffectManagerBase::Clear() {
    for (auto& [baseEffect, buffer] : _buffers)
        buffer.Dispose();
    _buffers.clear();
}

const TapEffectConfig::Data* TapEffectManagerBase::FindData(NoteType type) const {
    const auto found = _dataDic.find(type);
    return found == _dataDic.end() ? nullptr : found->second;
}

} // namespace Zav
