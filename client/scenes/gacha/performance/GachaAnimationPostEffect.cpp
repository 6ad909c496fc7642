/*
 * Distorts the camera's frames through a material whose numbers are refreshed just before drawing.
 * The applier lets its current effect update the material, then copies the picture to the target
 * with it. An effect writes to its own copy of the material, so the assigned one keeps its values.
 */
#include "client/scenes/gacha/performance/GachaAnimationPostEffect.h"

#include "engine/draw/Renderer.h"

COMPONENT(Zav::GachaAnimationPostEffect)
COMPONENT(Zav::BlockDistortionPostEffect)
COMPONENT(Zav::GachaAnimationPostEffectApplier)

namespace Zav {
namespace {

// Splits the frame into rows and blocks, and shifts each by a random offset that changes several times per second.
const Shader blockDistortion("Zav/BlockDistortion", {Shader::Number("_DistortionX"), Shader::Global("_Time")}, R"(
float Noise(float seed) { return fract(sin(seed * 12.9898) * 43758.5453); }
vec4 Shade() {
    float moment = floor(_Time * 14.0);
    float row = floor(uv.y * 9.0), thin = floor(uv.y * 47.0);
    float shift = (Noise(row + moment * 1.7) - 0.5) * step(0.45, Noise(row * 3.1 + moment))
                + (Noise(thin + moment * 2.3) - 0.5) * 0.6 * step(0.7, Noise(thin * 1.3 + moment));
    vec2 place = vec2(uv.x + shift * _DistortionX, uv.y), fringe = vec2(shift * _DistortionX * 0.15, 0.0);
    vec4 middle = SampleTexture(place);
    return vec4(SampleTexture(place + fringe).r, middle.g, SampleTexture(place - fringe).b, middle.a) * color;
})");

} // namespace

const std::shared_ptr<Material>& GachaAnimationPostEffect::EffectMaterial() {
    // The copy is made on first use. Without an assigned material, the plain Sprite material takes
    // its place, so callers need no null test.
    if (!_materialCache)
        _materialCache =
            _effectMaterial ? std::make_shared<Material>(*_effectMaterial) : std::make_shared<Material>("Sprite");
    return _materialCache;
}

void BlockDistortionPostEffect::UpdateMaterial() {
    // A value of 50 becomes 0.05. The shader multiplies this by a shift between -0.8 and 0.8, so a
    // block moves by at most 4% of the width.
    EffectMaterial()->SetNumber("_DistortionX", DistortionX / DistortionUnit);
}

void GachaAnimationPostEffectApplier::Apply(const std::shared_ptr<RenderTexture>& picture,
                                            const std::shared_ptr<RenderTexture>& target) {
    if (!CurrentEffect) // the effect's stage has been destroyed
        return;
    CurrentEffect->UpdateMaterial();
    Renderer::Blit(picture, target, CurrentEffect->EffectMaterial().get());
}

} // namespace Zav
