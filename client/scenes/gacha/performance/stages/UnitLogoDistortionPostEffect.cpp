/*
 * Shifts the rows of the frame sideways by changing random amounts, separates red and blue, and
 * optionally replaces the picture with bright edges over a tinted background. `UpdateMaterial`
 * passes the fields to the shader, while the background colour is written to the material
 * directly.
 */
#include "client/scenes/gacha/performance/stages/UnitLogoDistortionPostEffect.h"

#include "engine/draw/Shader.h"

COMPONENT(Zav::UnitLogoDistortionPostEffect)

namespace Zav {
namespace {

const Shader distortion("Zav/UnitLogoDistortion",
                        {Shader::Number("_DistortionX"), Shader::Color("_BackgroundColor", Color::Black),
                         Shader::Number("_UseSobelFilter"), Shader::Number("_UseColorMap"), Shader::Global("_Time")},
                        R"(
float Row(float y, float count) { return fract(sin(floor(y * count) * 91.7 + floor(_Time * 24.0) * 17.3) * 43758.5); }

float LightAt(vec2 place) { return Luminance(SampleTexture(place).rgb); }

vec4 Shade() {
    vec2 moved = uv;
    moved.x += (Row(uv.y, 36.0) - 0.5 + (Row(uv.y, 9.0) - 0.5) * 0.6) * _DistortionX;
    float split = _DistortionX * 0.12;
    vec4 picture = SampleTexture(moved);
    picture.r = SampleTexture(moved + vec2(split, 0)).r;
    picture.b = SampleTexture(moved - vec2(split, 0)).b;
    if (_UseSobelFilter > 0.5) {
        vec2 step = pixel * 1.5;
        float left = LightAt(moved - vec2(step.x, 0)), right = LightAt(moved + vec2(step.x, 0));
        float below = LightAt(moved - vec2(0, step.y)), above = LightAt(moved + vec2(0, step.y));
        float edge = clamp(length(vec2(right - left, above - below)) * 3.0, 0.0, 1.0);
        if (_UseColorMap > 0.5)
            picture.rgb = mix(_BackgroundColor.rgb * (0.12 + 0.35 * Luminance(picture.rgb)), vec3(1), edge);
        else
            picture.rgb = vec3(edge);
    }
    return picture * color;
})");

} // namespace

void UnitLogoDistortionPostEffect::UpdateMaterial() {
    const auto& material = EffectMaterial();
    // A field value of 50 becomes 0.05, which moves a row by up to 0.04 of the width.
    material->SetNumber("_DistortionX", _distortionX / DistortionUnit);
    // Both switches follow `_useColor`, because the shader reads `_UseColorMap` only inside the
    // edge branch.
    material->SetNumber("_UseSobelFilter", _useColor ? 1 : 0);
    material->SetNumber("_UseColorMap", _useColor ? 1 : 0);
}

// Visible only while `_useColor` is set, since the shader uses this colour only with both switches
// on.
void UnitLogoDistortionPostEffect::SetBackgroundColor(Color color) {
    EffectMaterial()->SetColor("_BackgroundColor", color);
}

} // namespace Zav
