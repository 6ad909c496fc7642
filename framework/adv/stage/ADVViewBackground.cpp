/*
 * Draws the background with two images: the main one holds the settled picture or colour, and the
 * sub image carries the incoming one, or a plain colour, during a transition. Transitions begin
 * with Refresh, which cancels the token of the one before, stops its tween and clears the sub
 * image. After its wait a transition checks its own token and touches the images only if no newer
 * request has come. Sepia lives in a material and tints in the colour of the main image, so the
 * two end differently.
 */
#include "framework/adv/stage/ADVViewBackground.h"

#include "engine/core/Log.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/adv/ADVDebugLog.h"
#include "framework/adv/settings/ADVTable.h"

namespace Zarodor::ADV {

namespace {

/// The numbers of the transition table.
enum class Transition { Cut, CrossFade, ThroughBlack, ThroughWhite, Rule };

} // namespace

void ADVViewBackground::Awake() {
    // The size in the scene counts as the size of the stage, to which UpdateSprite returns.
    _backgroundSize = _background->rect().SizeDelta();
    _background->SetEnabled(_background->Sprite() != nullptr);
    HideSub();
}

void ADVViewBackground::Hide() {
    // Must come first, or a running transition could put its image back after the clearing.
    Refresh();
    UpdateSprite(*_background, nullptr);
    _background->SetEnabled(false);
    FadeAsync(FadeType::FadeIn, 0).Forget(); // it may have been faded out
}

void ADVViewBackground::UpdateSprite(Image& bgImage, std::shared_ptr<Sprite> sprite) {
    if (!sprite)
        bgImage.rect().SetSizeDelta(_backgroundSize);
    bgImage.SetSprite(std::move(sprite));
}

Task<> ADVViewBackground::ShowImageAsync(std::shared_ptr<Sprite> sprite, float duration, std::string transitionType,
                                         std::shared_ptr<Sprite> ruleImage) {
    if (!sprite)
        return Done();
    // Names that are not in the table give 0, which is Cut.
    switch (Transition(ADVTable::Find(ADVTable::BackgroundTransition(), transitionType).value_or(0))) {
    case Transition::Cut:
        // Even a cut has to stop the running transition, which would otherwise replace this image
        // when it ends.
        Refresh();
        ShowMain(std::move(sprite));
        break;
    case Transition::CrossFade:
        return CrossFadeAsync(std::move(sprite), Color::White, duration);
    case Transition::ThroughBlack:
        return TransitionColorAsync(std::move(sprite), duration, Color::Black);
    case Transition::ThroughWhite:
        return TransitionColorAsync(std::move(sprite), duration, Color::White);
    case Transition::Rule:
        return TransitionAsync(std::move(sprite), duration, std::move(ruleImage));
    }
    return Done();
}

Task<> ADVViewBackground::CrossFadeAsync(std::shared_ptr<Sprite> sprite, Color color, float duration) {
    // Has to precede ShowSub, because it also hides the sub image.
    const CancellationToken replaced = Refresh();
    // The incoming image wears the filter material too, so that sepia does not jump when the main
    // image takes over. Without a sprite only the colour fades in.
    ShowSub(sprite, color.WithAlpha(0), _filterMaterial);
    _transition = FadeTo(*_subBackground, 1, duration);
    co_await RunTweenAsync(_transition, duration);
    // The sub image may belong to a newer transition by now, so it must not be hidden here.
    if (replaced.IsCanceled())
        co_return;
    HideSub();
    ShowMain(std::move(sprite), color);
}

Task<> ADVViewBackground::TransitionColorAsync(std::shared_ptr<Sprite> sprite, float duration, Color color) {
    const CancellationToken replaced = Refresh();
    ShowSub(nullptr, color.WithAlpha(0), nullptr);
    // The colour covers the old image, the sprite is swapped underneath, and the colour fades out
    // again. Each half takes the full duration, so a duration of 1 lasts 2 seconds.
    _transition = Sequence()
                      .Append(FadeTo(*_subBackground, 1, duration))
                      .AppendCallback([this, sprite] { ShowMain(sprite); })
                      .Append(FadeTo(*_subBackground, 0, duration))
                      .TieTo(*this);
    co_await RunTweenAsync(_transition, duration);
    if (!replaced.IsCanceled())
        HideSub();
}

Task<> ADVViewBackground::TransitionAsync(std::shared_ptr<Sprite> sprite, float duration,
                                          std::shared_ptr<Sprite> ruleImage) {
    const CancellationToken replaced = Refresh();
    const Shader* shader = Shader::Find(SHADER_TRANSITION);
    if (!shader)
        ADVDebugLog::LogError("ルール画像でのトランジション用マテリアルを取得できませんでした");
    if (!ruleImage)
        ADVDebugLog::LogError("指定されたルール画像を取得できませんでした");

    // Without the shader or the rule image the new sprite simply cuts in below.
    if (shader && ruleImage) {
        // Each wipe has a material of its own, which the tween's callback keeps alive, so two
        // wipes never write to the same progress value.
        const auto wipe = std::make_shared<Material>(*shader);
        wipe->SetTexture("_RuleMap", ruleImage->GetTexture());
        ShowSub(sprite, Color::White, wipe);
        _transition = Tween::Progress(duration, [wipe](float t) { wipe->SetNumber("_Val", t); }).TieTo(*this);
        co_await RunTweenAsync(_transition, duration);
        if (replaced.IsCanceled())
            co_return;
        HideSub();
    }
    ShowMain(std::move(sprite));
}

CancellationToken ADVViewBackground::Refresh() {
    // Taken before the tween stops, so that a transition whose wait ends through the stop already
    // finds its token cancelled.
    const CancellationToken token = _fadeCanceller.Token();
    _transition.Stop();
    _tintFade.Stop();
    HideSub();
    if (_background->Sprite()) // a background without an image only has its colour
        _background->SetColor(Color::White);
    return token;
}

void ADVViewBackground::ShowMain(std::shared_ptr<Sprite> sprite, Color color) {
    UpdateSprite(*_background, std::move(sprite));
    _background->SetColor(color);
    // Awake and Hide may have switched the image off.
    _background->SetEnabled(true);
}

void ADVViewBackground::ShowSub(std::shared_ptr<Sprite> sprite, Color color, std::shared_ptr<Material> material) {
    _subBackground->gameObject().SetActive(true);
    UpdateSprite(*_subBackground, std::move(sprite));
    _subBackground->SetColor(color);
    _subBackground->SetMaterial(std::move(material));
}

void ADVViewBackground::HideSub() {
    _subBackground->gameObject().SetActive(false);
    // Everything is reset, so the next transition does not start with the sprite, colour or
    // material of the last.
    _subBackground->SetSprite(nullptr);
    _subBackground->SetColor(Color::White);
    _subBackground->SetMaterial(nullptr);
}

void ADVViewBackground::ApplyFilter(const std::string& filterName, const std::string& hexColor, float duration,
                                    float darkness) {
    // The material is made with the first filter and then kept. Until then it is null, and cross
    // fades run without one.
    if (!_filterMaterial) {
        _filterMaterial = std::make_shared<Material>(SHADER_FILTER);
        _background->SetMaterial(_filterMaterial);
    }
    const bool hasImage = _background->Sprite() != nullptr; // without one, the colour is the background itself
    if (filterName == "セピア") {
        // Sepia works through the material, so it outlasts a change of image, while Refresh turns
        // a tint back to white.
        FadeSepia(1, darkness, duration);
        _tintFade.Stop();
        if (hasImage)
            _background->SetColor(Color::White);
    } else if (const auto tint = Color::Parse(hexColor)) {
        // The darkness stays as it is while the weight goes to 0, so only the strength of the
        // sepia changes.
        FadeSepia(0, _filterMaterial->GetNumber("_SepiaDarkness"), duration);
        _tintFade.Stop();
        if (hasImage)
            _tintFade = ColorTo(*_background, *tint, duration);
    } else {
        Log::Error("無効のHex値：" + hexColor);
    }
}

void ADVViewBackground::FadeSepia(float weight, float darkness, float duration) {
    // Starts from the present values, so a fade that replaces another goes on without a jump: from
    // weight 0.4 to 1, the middle is 0.7.
    const auto fade = [film = _filterMaterial, weight, darkness, startWeight = _filterMaterial->GetNumber("_Weight"),
                       startDarkness = _filterMaterial->GetNumber("_SepiaDarkness")](float t) {
        film->SetNumber("_Weight", Lerp(startWeight, weight, t));
        film->SetNumber("_SepiaDarkness", Lerp(startDarkness, darkness, t));
        // The keyword is on only while some sepia is visible, and goes off when a fade out reaches
        // 0.
        film->SetEnabled(SHADER_SEPIA_KEYWORD, film->GetNumber("_Weight") > 0);
    };
    // Two running fades would both write the same material values.
    _sepiaFade.Stop();
    _sepiaFade = Tween::Progress(duration, fade).SetEase(Ease::Linear).TieTo(*this);
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVViewBackground)
