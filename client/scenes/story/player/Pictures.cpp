/*
 * Shows the story's pictures: transparent layers with transitions, a gliding background and a
 * background that adapts to card illustrations. The managers get a sprite from their cache, log a
 * missing one and pass the rest to a view. On a layer, the type number selects a start and an end
 * pose, and a single tween blends between them. The backgrounds derive size and position from the
 * image's aspect ratio, so the size has to be settled before the position.
 */
#include "client/scenes/story/player/Pictures.h"

#include "client/app/textures/CardTextures.h"
#include "engine/ui/layout/Layout.h"
#include "framework/adv/ADVDebugLog.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::ADVTransparentLayer)
COMPONENT(Zav::ADVTransparentTextLayer)
COMPONENT(Zav::ADVTransparentLayerManager)
COMPONENT(Zav::ADVTransparentTextLayerManager)
COMPONENT(Zav::ADVViewSlideBackground)
COMPONENT(Zav::ADVSlideBackgroundImageManager)
COMPONENT(Zav::ADVViewBackgroundZav)

namespace Zav {
namespace {

// Slides are types 3 to 10 and zooms 11 to 18; `TypeCount` is one past the last. Both ranges hold
// eight types, matching four sides in two directions and the eight rows of the zoom table, so
// change them together.
constexpr int FadeInType = 1, FadeOutType = 2, FirstSlideType = 3, FirstZoomType = 11, TypeCount = 19;

float AspectRatioOf(const Sprite& sprite) { return sprite.Region().Size().x / sprite.Region().Size().y; }

} // namespace

void ADVTransparentLayer::UpdateSprite(std::shared_ptr<Sprite> sprite) {
    // Completed first, or the running tween would go on applying its poses to the new image.
    DoCancelCommand();
    // The sprite must not be null, and its ratio is read before the pointer is moved away.
    _fitter->SetAspectRatio(AspectRatioOf(*sprite));
    _layerImage->SetSprite(std::move(sprite));
    _layerImage->SetEnabled(true);
    Apply({});
}

Task<> ADVTransparentLayer::FadeAsync(float duration, float from, float to) {
    return AnimateAsync(duration, {.alpha = from}, {.alpha = to});
}

Task<> ADVTransparentLayer::SlideAsync(float duration, int type) {
    static const std::array<Vector2, 4> SlidePositionData = {
        {{-SlideMoveHorizontal, 0}, {SlideMoveHorizontal, 0}, {0, SlideMoveVertical}, {0, -SlideMoveVertical}}};
    if (type < FirstSlideType || type >= FirstZoomType)
        return AnimateAsync(duration, {}, {});
    // Type 4 gives index 1, the right side, and slides in because 1 < 4. Type 9 gives index 6, so
    // 6 % 4 = 2, the top, and slides out.
    const size_t index = size_t(type - FirstSlideType);
    const Pose outside{.position = SlidePositionData[index % 4]};
    return index < 4 ? AnimateAsync(duration, outside, {}) : AnimateAsync(duration, {}, outside);
}

Task<> ADVTransparentLayer::ZoomAsync(float duration, int type) {
    static const Pose rest, point{.scale = {0, 0}}, large{.scale = {2, 2}, .alpha = 0}, narrow{.scale = {0, 1}},
        flat{.scale = {1, 0}};
    // Rows are in type order, so moving one changes what scripts show. Type 13 is row 2: the image
    // grows to double size while it fades to 0. In that pair the exit comes first, unlike in the
    // other three.
    static const std::array<std::pair<Pose, Pose>, 8> zooms = {{{point, rest},
                                                                {rest, point},
                                                                {rest, large},
                                                                {large, rest},
                                                                {narrow, rest},
                                                                {rest, narrow},
                                                                {flat, rest},
                                                                {rest, flat}}};
    const auto [from, to] =
        type >= FirstZoomType && type < TypeCount ? zooms[size_t(type - FirstZoomType)] : std::pair(rest, rest);
    return AnimateAsync(duration, from, to);
}

// The fitter controls the image's rectangle, so the pose is applied to its parent.
void ADVTransparentLayer::Apply(const Pose& pose) {
    // Each layer needs a parent of its own, since layers sharing one would move together.
    RectTransform& frame = transform().Parent()->gameObject().rect();
    frame.SetAnchoredPosition(pose.position);
    frame.SetLocalScale({pose.scale.x, pose.scale.y, 1});
    _layerImage->SetAlpha(pose.alpha);
}

Task<> ADVTransparentLayer::AnimateAsync(float duration, Pose from, Pose to) {
    // Completing applies the old end pose, so it has to come before the new start pose or it would
    // overwrite it.
    DoCancelCommand();
    Apply(from);
    // The poses are captured by value because this function returns while the tween is still
    // running. For type 3, t = 0.5 puts x at -2600 + 2600 * 0.5 = -1300.
    _animation = Tween::Progress(duration, [this, from, to](float t) {
                     Apply({from.position + (to.position - from.position) * t, from.scale + (to.scale - from.scale) * t,
                            std::lerp(from.alpha, to.alpha, t)});
                 }).TieTo(*this);
    return RunTweenAsync(_animation, duration);
}

Task<> TransparentLayerSet::ShowImageAsync(std::string imgPath, int layer, float duration, int type) {
    const auto target = _layers.at(size_t(layer));
    auto sprite = co_await _spriteCache->GetOrLoadAsync(imgPath);
    // Tested after the wait because the layer can be destroyed while the sprite loads.
    if (!target)
        co_return;
    if (!sprite) {
        ADVDebugLog::LogError(Format("指定された{0}画像を取得できませんでした => {1}", Keyword(), imgPath));
        co_return;
    }
    // This already shows the image at rest, so a type outside 1 to 18 simply leaves it there
    // without a transition.
    target->UpdateSprite(std::move(sprite));
    if (type == FadeInType)
        co_await target->FadeAsync(duration, 0, 1);
    else if (type == FadeOutType)
        co_await target->FadeAsync(duration, 1, 0);
    else if (type >= FirstSlideType && type < FirstZoomType)
        co_await target->SlideAsync(duration, type);
    else if (type >= FirstZoomType && type < TypeCount)
        co_await target->ZoomAsync(duration, type);
}

void TransparentLayerSet::DoCancelCommand() {
    for (const auto& layer : _layers)
        layer->DoCancelCommand();
}

Task<> ADVViewSlideBackground::ShowImageAsync(std::shared_ptr<Sprite> sprite, Vector2 position, float scale) {
    // A null sprite leaves the present picture and its slide untouched.
    if (sprite) {
        _slideTween.Stop();
        Refresh();
        Simple(std::move(sprite));
        Show();
        _background->rect().SetLocalScale({scale, scale, scale});
        // Must come last: the conversion reads the picture's size, set through Simple, and its
        // scale, set just above.
        _background->rect().SetAnchoredPosition(ConvertAnchorPosition(position));
    }
    return Done();
}

Task<> ADVViewSlideBackground::SlideBackgroundAsync(Vector2 targetPosition, float speed, Ease ease) {
    const Vector2 end = ConvertAnchorPosition(targetPosition), way = end - _background->rect().AnchoredPosition();
    // The speed applies along the straight line: a way of (300, 400) is 500 units, which takes 2
    // seconds at 250.
    const float duration = speed > 0 ? std::hypot(way.x, way.y) / speed : 0;
    _slideTween.Stop();
    _slideTween = AnchoredMoveTo(_background->rect(), end, duration).SetEase(ease);
    return RunTweenAsync(_slideTween, duration);
}

void ADVViewSlideBackground::HideImage() {
    gameObject().SetActive(false);
    Simple(nullptr);
    _slideTween.Stop();
}

void ADVViewSlideBackground::Hide() {
    HideImage();
    FadeAsync(FadeType::FadeIn, 0).Forget(); // it may have been faded out
}

Vector2 ADVViewSlideBackground::ConvertAnchorPosition(Vector2 position) const {
    const RectTransform& picture = _background->rect();
    // Negative where the picture is larger than the stage. A picture 2400 wide on a stage of 1920
    // gives -480, so position -1 shifts it by +240 and position 1 by -240. Where both sizes are
    // equal, the position has no effect on that axis.
    const Vector2 excess = gameObject().rect().Size() - picture.Size() * picture.LocalScale().x;
    return {excess.x / 2 * std::clamp(position.x, -1.f, 1.f), excess.y / 2 * std::clamp(position.y, -1.f, 1.f)};
}

void ADVViewSlideBackground::Refresh() {
    _background->SetColor(Color::White);
    _background->rect().SetLocalScale({1, 1, 1});
}

void ADVViewSlideBackground::UpdateSprite(Image& image, std::shared_ptr<Sprite> sprite) {
    if (sprite) { // the smallest size that covers the stage
        const Vector2 stage = gameObject().rect().Size();
        // On a 1920 x 1080 stage, a picture of ratio 2 needs max(1920, 2160) = 2160 by 1080. One
        // of ratio 1.5 needs max(1920, 1620) = 1920 by 1280.
        const float ratio = AspectRatioOf(*sprite), width = std::max(stage.x, stage.y * ratio);
        image.rect().SetSize({width, width / ratio});
    }
    image.SetSprite(std::move(sprite));
}

Task<> ADVSlideBackgroundImageManager::ShowImageAsync(std::string bgImgPath, Vector2 position, float scale) {
    auto sprite = co_await _spriteCache->GetOrLoadAsync(bgImgPath);
    if (!sprite)
        ADVDebugLog::LogError("指定された背景を取得できませんでした => " + bgImgPath);
    else if (_background)
        co_await _background->ShowImageAsync(std::move(sprite), position, scale);
}

void ADVViewBackgroundZav::UpdateSprite(Image& bgImage, std::shared_ptr<Sprite> sprite) {
    ADVViewBackground::UpdateSprite(bgImage, sprite);
    if (!sprite)
        return;
    _fitter->SetAspectRatio(AspectRatioOf(*sprite));
    // The layout is rebuilt at once so that the size read below belongs to the new ratio and not
    // to the previous image.
    Layout::Rebuild(transform());
    // `Card` has to be set before the image is shown, and it is not cleared here. Without a card
    // the height goes back to 0, because an earlier illustration may have shifted it.
    if (Card)
        AdjustCardIllustFullScreenPosition(*Card, rect(), _fitter->rect().SizeDelta());
    else
        Zarodor::Extensions::SetAnchoredPositionY(rect(), 0);
}

} // namespace Zav
