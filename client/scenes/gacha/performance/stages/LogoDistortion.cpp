/*
 * Gives a graphic a material that distorts and dissolves its image with moving noise.
 * ChangeMaterial takes the graphic's material and returns a private copy with this component's
 * settings written into it, which the shader below reads. MarkChanged tells the graphic that its
 * material is out of date.
 */
#include "client/scenes/gacha/performance/stages/LogoDistortion.h"

#include "engine/draw/Shader.h"

COMPONENT(Zav::LogoDistortion)

namespace Zav {
namespace {

// Two layers of noise drift at separate speeds and are mixed, then spread around 0.5 by the
// contrast: 0.6 becomes 0.7 at contrast 2. The result shifts the sampled point by at most half the
// distortion either way, and points outside the texture become transparent. The same noise drives
// the dissolve: a cutoff of 0 keeps everything, 0.5 fades between noise 0.45 and 0.55, and 1
// removes everything.
const Shader distortion("Zav/LogoDistortion",
                        {Shader::Color("_Color"), Shader::Number("_CutoffAlpha"), Shader::Vector("_Speed"),
                         Shader::Vector("_NoiseScale", {10, 10, 1, 1}),
                         Shader::Vector("_SubNoiseScale", {1.25f, 1.25f, 1, 1}),
                         Shader::Number("_SubNoiseAffection", 0.125f), Shader::Number("_Contrast", 2),
                         Shader::Number("_DistortionX"), Shader::Number("_DistortionY"), Shader::Global("_Time")},
                        R"(
float Hash(vec2 cell) { return fract(sin(dot(cell, vec2(127.1, 311.7))) * 43758.5453); }

float Noise(vec2 place) {
    vec2 cell = floor(place), part = fract(place);
    part = part * part * (3.0 - 2.0 * part);
    return mix(mix(Hash(cell), Hash(cell + vec2(1, 0)), part.x),
               mix(Hash(cell + vec2(0, 1)), Hash(cell + vec2(1, 1)), part.x), part.y);
}

vec4 Shade() {
    float noise = Noise(uv * _NoiseScale.xy + _Speed.xy * _Time);
    float fine = Noise(uv * _NoiseScale.xy * _SubNoiseScale.xy * 4.0 + _Speed.zw * _Time);
    noise = clamp((mix(noise, fine, _SubNoiseAffection) - 0.5) * _Contrast + 0.5, 0.0, 1.0);
    vec2 moved = uv + (noise - 0.5) * vec2(_DistortionX, _DistortionY);
    float inside = step(0.0, moved.x) * step(moved.x, 1.0) * step(0.0, moved.y) * step(moved.y, 1.0);
    float kept = smoothstep(_CutoffAlpha * 1.1 - 0.1, _CutoffAlpha * 1.1, noise);
    return SampleTexture(moved) * color * Premultiplied(_Color.rgb, _Color.a) * inside * (_CutoffAlpha > 0.0 ? kept : 1.0);
})");

} // namespace

std::shared_ptr<Material> LogoDistortion::ChangeMaterial(const std::shared_ptr<Material>& material) {
    // While disabled, or for a material without the colour property, the input is passed through
    // untouched.
    if (!IsActiveAndEnabled() || !material || !material->Has(ColorPropertyId))
        return material;
    // The input may be shared with other graphics, so only the copy is written. It is refilled on
    // each call, which picks up changes of the input while the returned object stays the same.
    if (!_copy)
        _copy = std::make_shared<Material>(*material);
    else
        *_copy = *material;
    _copy->SetColor(ColorPropertyId, _Color);
    _copy->SetNumber(CutoffAlphaPropertyId, _CutoffAlpha);
    _copy->SetVector(SpeedPropertyId, _Speed);
    _copy->SetVector(NoiseScalePropertyId, _NoiseScale);
    _copy->SetVector(SubNoiseScalePropertyId, _SubNoiseScale);
    _copy->SetNumber(SubNoiseAffectionPropertyId, _SubNoiseAffection);
    _copy->SetNumber(ContrastPropertyId, _Contrast);
    _copy->SetNumber(DistortionXPropertyId, _DistortionX);
    _copy->SetNumber(DistortionYPropertyId, _DistortionY);
    return _copy;
}

void LogoDistortion::OnDisable() {
    // Dropped before the graphic is notified; while the component is disabled, ChangeMaterial
    // hands back the plain material.
    _copy = nullptr;
    MarkChanged();
}

void LogoDistortion::MarkChanged() {
    // The graphic is looked up on first use and then kept; without one, nothing happens.
    if (!_graphic)
        _graphic = GetComponent<Graphic>();
    if (_graphic)
        _graphic->MarkChanged();
}

} // namespace Zav
