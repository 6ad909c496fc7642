/*
 * Loads a design of touch effects and plays its templates through one ring buffer per template.
 * Initialization instantiates the design and indexes its data by note type; lookups then go
 * through that index, and buffers are created when a template is first played. With preloading,
 * every template is played out of sight for a frame beforehand. Index and buffers both refer to
 * the current design and are replaced together with it.
 */
#include "client/live/stage/effects/TapEffectManagerBase.h"

#include "client/data/options/Option.h"
#include "client/live/notes/Designs.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::TapEffectConfig)
COMPONENT(Zav::TapEffectManagerBase)

namespace Zav {
namespace {

constexpr int PoolSize = 8;
constexpr Vector3 OutOfSight = {1000, 0, 0};

} // namespace

Task<> TapEffectManagerBase::InitializeAsync(std::optional<int> tapEffectType, bool isPreloadMaterial) {
    const Option& option = Option::Current();
    if (!option.ShowTapEffect)
        co_return;
    const int design = tapEffectType.value_or(option.TapEffectTypeClamped());
    // Taken before the wait, so that a newer call can cancel this one and a slow load cannot
    // replace the newer design.
    const CancellationToken isOutdated = _load.Token();
    const auto config = co_await LoadDesignAsync("tap_effect_", design, ClassOf<TapEffectConfig>());
    isOutdated.ThrowIfCanceled();
    Clear(); // removes the effects of the previous design
    // The index points into the DataList of the old design, so it must be emptied before that
    // object is destroyed.
    _dataDic.clear();
    if (_config)
        _config->gameObject().Destroy();
    _config = config->Instantiate<TapEffectConfig>(&transform());
    // Hides the templates, which are its children. PreloadAsync still finds them because it
    // searches inactive objects too.
    _config->gameObject().SetActive(false);
    // If two entries name the same note type, the later one wins.
    for (const TapEffectConfig::Data& data : _config->DataList)
        for (NoteType type : data.TargetTypes)
            _dataDic[type] = &data;
    if (isPreloadMaterial)
        co_await PreloadAsync();
}

Task<> TapEffectManagerBase::PreloadAsync() {
    std::vector<Ptr<TapEffect>> shown;
    // Playing each template PoolSize times goes through its whole buffer. The instances stay
    // active together until the next frame, so all of them are there to be drawn.
    for (const Ptr<TapEffect>& baseEffect : _config->GetComponentsInChildren<TapEffect>(true))
        for (int i = 0; i < PoolSize; ++i)
            shown.emplace_back(PlayEffect(baseEffect, OutOfSight));
    DrawAhead(*this);
    co_await NextFrame(DestroyToken());
    for (const Ptr<TapEffect>& effect : shown)
        effect->gameObject().SetActive(false);
}

TapEffect& TapEffectManagerBase::GetEffect(const Ptr<TapEffect>& baseEffect) {
    auto buffer = _buffers.find(baseEffect.Get());
    if (buffer == _buffers.end())
        buffer = _buffers.try_emplace(baseEffect.Get(), baseEffect, PoolSize, Ptr<Transform>(transform())).first;
    return buffer->second.Get();
}

TapEffect& TapEffectManagerBase::PlayEffect(const Ptr<TapEffect>& baseEffect, Vector3 position) {
    TapEffect& effect = GetEffect(baseEffect);
    // The position is set before activation, because the burst starts when the object becomes
    // active.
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

void TapEffectManagerBase::DestroyEffect(const Ptr<TapEffect>& effect) {
    if (effect)
        effect->gameObject().Destroy();
}

const TapEffectConfig::Data* TapEffectManagerBase::FindData(NoteType type) const {
    return Zarodor::Extensions::GetOrDefault(_dataDic, type);
}

} // namespace Zav
