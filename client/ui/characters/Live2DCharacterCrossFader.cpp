/*
 * Renders a character with its own camera into a texture, and shows that texture on a UI image
 * that can be faded and filtered as one flat picture. `CreateRenderTexture` sets up the camera,
 * texture and display, and registers their clean-up. Each character occupies a separate height
 * band in the scene, which keeps it out of the other cameras' view and also selects its filter
 * material. Fades change the display's alpha, while filters change the material or the display's
 * colour.
 */
#include "client/ui/characters/Live2DCharacterCrossFader.h"

#include "engine/core/Disposable.h"
#include "engine/draw/Screen.h"
#include "engine/model/puppet/Puppet.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "framework/extensions/TransformExtensions.h"

#include <map>
#include <set>

COMPONENT(Zarodor::Addons::Live2D::Live2DCharacterCrossFader)

namespace Zarodor::Addons::Live2D {
namespace {

constexpr const char* FilterShader = "Zav/Live2DCharacterFilter";
constexpr const char* DarkenKeyword = "_USE_DARKEN";
constexpr const char* SepiaKeyword = "_USE_SEPIA";

// Darkening covers the picture from the top down to 1 - `_MaskRange`, then fades out over
// `_BorderBlur`. With a range of 0.25 and a blur of 0.1 it is full above 0.75 and gone below
// 0.649; a range of 1 covers everything. The 0.001 keeps the two `smoothstep` edges apart when the
// blur is 0. The sepia tone is capped at the picture's alpha, the limit for premultiplied colour.
const Shader filter(FilterShader,
                    {Shader::Number("_MaskRange", 1), Shader::Number("_BorderBlur"), Shader::Number("_DarkenWeight"),
                     Shader::Number("_SepiaWeight"), Shader::Color("_DarkenColor"), Shader::Keyword(DarkenKeyword),
                     Shader::Keyword(SepiaKeyword)},
                    R"(
vec4 Shade() {
    vec4 picture = SampleTexture(uv);
    if (_USE_DARKEN) {
        float edge = 1.0 - _MaskRange;
        float covered = smoothstep(edge - _BorderBlur - 0.001, edge, uv.y);
        picture.rgb = mix(picture.rgb, picture.rgb * _DarkenColor.rgb, covered * _DarkenWeight);
    }
    if (_USE_SEPIA)
        picture.rgb = mix(picture.rgb, min(Luminance(picture.rgb) * vec3(1.07, 0.91, 0.68), picture.a), _SepiaWeight);
    return picture * color;
})");

constexpr float BandHeight = 100;
std::set<int> usedBands;

// `insert` reports false for a band that is taken. With 1 and 3 in use the result is 2, so
// released bands are used again.
int TakeLowestFreeBand() {
    int band = 1;
    while (!usedBands.insert(band).second)
        ++band;
    return band;
}

} // namespace

void Live2DCharacterCrossFader::CreateRenderTexture(Ptr<RawImage> charaDisplay, Transform& parent) {
    constexpr int LargestSide = 2048;
    constexpr float Margin = 0.08f, CameraDistance = 10;
    // Rendered first, because another camera may draw the canvas with the display.
    constexpr float BeforeOtherCameras = -100;

    const int band = TakeLowestFreeBand();
    _yOffset = BandHeight * float(band);
    const float y = transform().Position().y + _yOffset;
    transform().SetPosition({0, y, 0});

    // A screen height of 720 gives 1440 pixels; 1080 would give 2160 and is limited to 2048.
    const int side = std::min(2 * Screen::Height(), LargestSide);
    _renderTex = std::make_shared<RenderTexture>(side, side, Name() + "_RT");
    CharaDisplay = charaDisplay;
    CharaDisplay->gameObject().SetName(Name() + "_Display");
    CharaDisplay->SetTexture(_renderTex);

    Camera& camera = GameObject::Create(Name() + "_Camera", &parent).AddComponent<Camera>();
    const Vector3 scale = transform().LocalScale();
    camera.transform().SetPosition({0, y, -CameraDistance});
    camera.SetOrthographic(true);
    // The orthographic size is half the visible height: a model of scale 1 gets 0.58, which leaves
    // a margin of 0.08 on each side.
    camera.SetOrthographicSize(std::max(scale.x, scale.y) / 2 + Margin);
    camera.SetLayer(Extensions::LayerNamed(LayerName));
    camera.SetDepth(BeforeOtherCameras);
    camera.SetTarget(_renderTex);
    Live2DCharaCamera = camera;
    if (const auto puppet = GetComponent<Puppet>())
        puppet->SetCamera(camera);
    // The component may already be enabled or disabled, so the new camera and display take over
    // its present state.
    ShowPicture(IsActiveAndEnabled());

    // Not in `OnDestroy`, which is not called for a model that was never active.
    Disposable([this, band] {
        usedBands.erase(band);
        _renderTex = nullptr;
        // The camera and the display are separate objects that may already have been destroyed.
        if (Live2DCharaCamera)
            Live2DCharaCamera->gameObject().Destroy();
        if (CharaDisplay)
            CharaDisplay->gameObject().Destroy();
    }).AddTo(*this);
}

void Live2DCharacterCrossFader::SetCameraActive(bool isActive) {
    _isCameraActive = isActive;
    ShowPicture(IsActiveAndEnabled());
}

void Live2DCharacterCrossFader::ShowPicture(bool isShown) {
    // `SetCameraActive(false)` stops the rendering but not the display, which stays enabled as
    // long as the component is.
    if (Live2DCharaCamera)
        Live2DCharaCamera->SetEnabled(isShown && _isCameraActive);
    if (CharaDisplay)
        CharaDisplay->SetEnabled(isShown);
}

void Live2DCharacterCrossFader::SetOpacity(float value) {
    if (CharaDisplay)
        CharaDisplay->SetAlpha(value);
}

Task<> Live2DCharacterCrossFader::FadeAsync(FadeDirection direction, float fadeTime) {
    // Copied at the start, so this fade keeps watching its own token even if the source is
    // replaced later.
    const CancellationToken token = _fadeCancellationTokenSource.Token();
    _latestFade = direction;
    const float start = Opacity(), target = direction == FadeDirection::In ? 1 : 0;
    if (!CharaDisplay)
        co_return;
    // The time shrinks with the distance left: a fade-out from opacity 0.25 with a `fadeTime` of 2
    // takes 0.5.
    co_await Helpers::UniTaskHelper::SetIntervalAsync(
        fadeTime * std::abs(target - start),
        [=, this](float progress) {
            // A destroyed display ends the fade. A cancelled fade must not write an opacity any
            // more, or it would disturb the one that replaced it.
            if (!CharaDisplay)
                _fadeCancellationTokenSource.Cancel();
            else if (!token.IsCanceled())
                SetOpacity(Lerp(start, target, Clamp01(progress)));
        },
        token);
}

void Live2DCharacterCrossFader::ApplyFilter(const std::string& filterName, const std::string& hexColor, float duration,
                                            float maskRange, float borderBlur) {
    // The band's offset serves as the id, so band 3 uses material 300. Characters on display
    // together therefore do not share filter settings.
    const auto material = GetMaterial(FilterShader, int(_yOffset));
    if (CharaDisplay->Material() != material) { // the previous character at this height may have left a filter on
        material->SetEnabled(DarkenKeyword, false);
        material->SetEnabled(SepiaKeyword, false);
    }
    // The two names mean "dark place" and "sepia". Any other name is treated as a plain tint with
    // the given colour.
    if (filterName == "暗所")
        Darken(material, hexColor, duration);
    else if (filterName == "セピア")
        Sepia(material, duration);
    else
        Tint(material, hexColor, duration);
    material->SetNumber("_MaskRange", maskRange);
    material->SetNumber("_BorderBlur", borderBlur);
    CharaDisplay->SetMaterial(material);
}

void Live2DCharacterCrossFader::Tint(const std::shared_ptr<Material>& material, const std::string& hex,
                                     float duration) {
    // A colour that cannot be parsed leaves the current tint and keywords as they are.
    const auto color = Color::Parse(hex);
    if (!color)
        return;
    material->SetEnabled(DarkenKeyword, false);
    material->SetEnabled(SepiaKeyword, false);
    ColorTo(*CharaDisplay, *color, duration);
}

void Live2DCharacterCrossFader::Darken(const std::shared_ptr<Material>& material, const std::string& hex,
                                       float duration) {
    const auto color = Color::Parse(hex);
    if (!color)
        return;
    material->SetEnabled(DarkenKeyword, true);
    material->SetEnabled(SepiaKeyword, false);
    material->SetColor("_DarkenColor", *color);
    FadeInFilter(material, "_DarkenWeight", duration);
}

void Live2DCharacterCrossFader::Sepia(const std::shared_ptr<Material>& material, float duration) {
    material->SetEnabled(SepiaKeyword, true);
    material->SetEnabled(DarkenKeyword, false);
    FadeInFilter(material, "_SepiaWeight", duration);
}

void Live2DCharacterCrossFader::FadeInFilter(const std::shared_ptr<Material>& material, const char* weight,
                                             float duration) {
    // Raises the weight from 0 to 1. The lambda holds the material itself, and the token stops the
    // change when the component is destroyed.
    Helpers::UniTaskHelper::SetIntervalAsync(
        duration, [material, weight](float progress) { material->SetNumber(weight, progress); }, DestroyToken())
        .Forget();
    // The shader multiplies by the display's colour, so an earlier tint would otherwise remain on
    // top of the filter.
    CharaDisplay->SetColor(Color::White);
}

std::shared_ptr<Material> Live2DCharacterCrossFader::GetMaterial(const std::string& shader, int id) {
    static std::map<std::pair<std::string, int>, std::shared_ptr<Material>> cachedMaterials;
    // The first request for a key inserts a null entry, which is filled below through the
    // reference. Entries are never removed, so a later character in the same band gets the same
    // material.
    auto& material = cachedMaterials[{shader, id}];
    if (!material)
        material = std::make_shared<Material>(shader);
    return material;
}

} // namespace Zarodor::Addons::Live2D
