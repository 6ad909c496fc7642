/*
 * Shows screen effects of two kinds: a material put on one stage-wide image, or templates
 * instantiated under the animation view. Each kind loads its asset by name and throws when there
 * is none, so the error ends the task that the command waits for. A new material replaces the last
 * one, while animations pile up until they are hidden.
 */
#include "framework/adv/stage/ADVEffectManager.h"

#include "engine/animation/Animation.h"
#include "engine/scene/Template.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/extensions/PlaybackExtensions.h"

namespace Zarodor::ADV {

namespace {

/// For the material of a screen effect: darkens the corners.
const Shader vignette("Zarodor/ADV/Vignette", {Shader::Number("_Strength", 0.85f)}, R"(
vec4 Shade() { return vec4(0.0, 0.0, 0.0, smoothstep(0.3, 0.75, distance(uv, vec2(0.5))) * _Strength * color.a); })");

template <class T> Task<std::shared_ptr<T>> LoadEffectAsync(std::string effectName) {
    auto effect = co_await ADVAssetLoader::LoadAsync<T>(ADVFolderPath::EffectFolderPath + effectName);
    if (!effect)
        throw Error("there is no effect named " + effectName);
    co_return effect;
}

} // namespace

Task<> ADVViewShaderEffect::ShowAsync(std::string effectName) {
    auto material = co_await LoadEffectAsync<Material>(std::move(effectName));
    // The sprite is set once and kept, so later effects only swap the material.
    if (!_effect->Sprite()) // without one, the shader could not tell one pixel from another
        _effect->SetSprite(std::make_shared<Sprite>(Texture::White()));
    _effect->SetMaterial(std::move(material));
    gameObject().SetActive(true);
}

Task<> ADVViewAnimationEffect::ShowAsync(std::string effectName) {
    const auto prefab = co_await LoadEffectAsync<Template>(std::move(effectName));
    // Hide switches this object off, so it must be on again before the new child can run.
    gameObject().SetActive(true);
    const auto animation = _effects.emplace_back(prefab->Instantiate(&transform()))->GetComponent<Animation>();
    if (!animation)
        co_return;
    animation->Play();
    // A looping clip would never end the wait.
    if (!animation->GetClip()->IsLooping() && ADVPlayParams::Instance().ViewSpeed() > 0)
        co_await Extensions::WaitFinishedAsync(*animation);
}

void ADVViewAnimationEffect::Hide() {
    // The list is emptied before anything is destroyed, and effects that are already gone are
    // skipped.
    for (const auto& effect : std::exchange(_effects, {}))
        if (effect)
            effect->Destroy();
    gameObject().SetActive(false);
}

Task<> ADVEffectManager::ShowAsync(ADVEffectType effectType, std::string effectName) {
    if (effectType == ADVEffectType::Shader)
        return _shaderEffect->ShowAsync(std::move(effectName));
    if (effectType == ADVEffectType::Animation)
        return _animationEffect->ShowAsync(std::move(effectName));
    // Reached by Particle and by numbers outside the enum, as the type comes from a cast script
    // value.
    return Done();
}

void ADVEffectManager::Hide() {
    _shaderEffect->Hide();
    _animationEffect->Hide();
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVViewShaderEffect)
COMPONENT(Zarodor::ADV::ADVViewAnimationEffect)
COMPONENT(Zarodor::ADV::ADVEffectManager)
