/*
 * Renders the outlines and the appearing signature in premium card scenes. The character outline
 * redirects its camera into a texture and adds the edge in Apply. The signature passes through two
 * materials, first dissolve and then outline, into `_finalTex`, and is drawn again only when its
 * threshold or width changes. Both present their texture through a sprite with the premultiplied
 * material.
 */
#include "client/ui/cards/premium/PremiumCardEffects.h"

#include "client/ui/cards/premium/PremiumCard.h"
#include "engine/draw/Shader.h"
#include "framework/extensions/PlaybackExtensions.h"

COMPONENT(Zav::PremiumCardCharacterOutline)
COMPONENT(Zav::Autograph)

namespace Zav {

using Zarodor::Helpers::GraphicsHelper;

namespace {

const Shader dissolve("Zav/Autograph", {Shader::Texture("_DissolveTex"), Shader::Number("_Threshold", 1)}, R"(
vec4 Shade() {
    const float Softness = 0.04;
    float shown = (_Threshold * (1.0 + Softness) - Luminance(texture(_DissolveTex, uv).rgb)) / Softness;
    return SampleTexture(uv) * color * clamp(shown, 0.0, 1.0);
})");

// Samples two rings around each pixel: the maximum alpha yields a solid edge, the mean a glow.
const Shader outline("Zav/SpriteOutline",
                     {Shader::Color("_OutlineColor"), Shader::Number("_OutlineType"), Shader::Number("_OutlineWidth")},
                     R"(
vec4 Shade() {
    const int Samples = 24;
    float most = 0.0, sum = 0.0;
    for (int i = 0; i < Samples; ++i) {
        float angle = 6.2831853 * float(i) / float(Samples), reach = i % 2 == 0 ? 1.0 : 0.5;
        float alpha = SampleTexture(uv + vec2(cos(angle), sin(angle)) * pixel * _OutlineWidth * reach).a;
        most = max(most, alpha);
        sum += alpha;
    }
    float edge = _OutlineType < 0.5 ? most : min(1.0, 2.0 * sum / float(Samples));
    vec4 picture = SampleTexture(uv);
    return (picture + Premultiplied(_OutlineColor.rgb, _OutlineColor.a * edge) * (1.0 - picture.a)) * color;
})");

// The rendered colours already contain their alpha, so the shader passes them on without
// multiplying by it again.
const Shader premultiplied("Zav/PremultipliedTransparent", {}, "vec4 Shade() { return SampleTexture(uv) * color; }");

void Present(SpriteRenderer& renderer, const std::shared_ptr<RenderTexture>& texture) {
    renderer.SetSprite(std::make_shared<Sprite>(texture));
    renderer.SetMaterial(std::make_shared<Material>(premultiplied));
}

} // namespace

void PremiumCardCharacterOutline::Start() {
    // Has the size of the premium card's own texture, so the outlined picture loses no resolution
    // on its way there.
    const auto texture =
        std::make_shared<RenderTexture>(PremiumCard::RenderTextureWidth, PremiumCard::RenderTextureHeight);
    GetComponent<Camera>()->SetTarget(texture);
    Present(*_renderer, texture);
}

void PremiumCardCharacterOutline::Apply(const std::shared_ptr<RenderTexture>& picture,
                                        const std::shared_ptr<RenderTexture>& target) {
    // The material is created on the first call and kept. Width and colour are set on each call,
    // so changes to them while the scene runs take effect.
    if (!_outlineMaterial)
        _outlineMaterial = std::make_shared<Material>(outline);
    _outlineMaterial->SetNumber("_OutlineWidth", _outlineWidth);
    _outlineMaterial->SetColor("_OutlineColor", _outlineColor);
    GraphicsHelper::Blit(picture, target, *_outlineMaterial);
}

void Autograph::Start() {
    // Without a main texture `_finalTex` stays null, which also makes LateUpdate return at once.
    if (!_mainTex)
        return;
    _dissolveMat = std::make_shared<Material>(dissolve);
    _dissolveMat->SetTexture("_DissolveTex", _dissolveTex);
    _outlineMat = std::make_shared<Material>(outline);
    // Colour and type are handed over only here, so changing them later has no effect, unlike the
    // threshold and width.
    _outlineMat->SetColor("_OutlineColor", _outlineColor);
    _outlineMat->SetNumber("_OutlineType", float(_outlineType));
    _finalTex = std::make_shared<RenderTexture>(int(_mainTex->Size().x), int(_mainTex->Size().y));
    Present(*_renderer, _finalTex);
}

void Autograph::LateUpdate() {
    const std::pair state(_threshold, _outlineWidth);
    // Stores the current state and compares it with the previous one in a single step. `_drawn`
    // starts empty, so the first frame is always drawn, even with the default values.
    if (!_finalTex || std::exchange(_drawn, state) == state)
        return;
    _dissolveMat->SetNumber("_Threshold", _threshold);
    _outlineMat->SetNumber("_OutlineWidth", _outlineWidth);
    const auto written = RenderTexture::Temporary(int(_mainTex->Size().x), int(_mainTex->Size().y));
    // Dissolving comes first so that the outline follows the part of the signature that is visible
    // so far. In the reverse order, the advancing edge would have no outline.
    GraphicsHelper::Blit(_mainTex, written, *_dissolveMat);
    GraphicsHelper::Blit(written, _finalTex, *_outlineMat);
}

} // namespace Zav
