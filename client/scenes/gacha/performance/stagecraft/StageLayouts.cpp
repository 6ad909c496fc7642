/*
 * Small layout helpers that position or scale objects from a few fields. The grid and the text
 * column act when an animation event calls them, the camera adjusts itself once in Start, and the
 * scaler and the text copies follow their fields in LateUpdate. None of them depends on another.
 */
#include "client/scenes/gacha/performance/stagecraft/StageLayouts.h"

#include "engine/animation/AnimationEvent.h"
#include "engine/draw/Screen.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::GachaAnimationGridLayout)
COMPONENT(Zav::BgTextLayout)
COMPONENT(Zav::AspectKeepScaler)
COMPONENT(Zav::GachaCameraScaler)
COMPONENT(Zav::GachaOutlineTypography)
ANIMATION_EVENT(Zav::GachaAnimationGridLayout, Destroy)
ANIMATION_EVENT(Zav::GachaAnimationGridLayout, Generate)
ANIMATION_EVENT(Zav::BgTextLayout, Layout)

namespace Zav {

void GachaAnimationGridLayout::Generate() {
    // A negative count leaves the base sprite as it is, whereas a count of 0 hides it and makes no
    // copies. Copies from an earlier call stay, so call Destroy before generating again.
    if (_count.x < 0 || _count.y < 0)
        return;
    _baseSprite->gameObject().SetActive(false);
    for (int row = 0; float(row) < _count.y; ++row)
        for (int column = 0; float(column) < _count.x; ++column) {
            // For three columns with a spacing of 2, x is -2, 0 and 2.
            SpriteRenderer& copy = Copy(*_baseSprite, &transform());
            copy.transform().SetLocalPosition(
                {(float(column) - (_count.x - 1) / 2) * _space.x, (float(row) - (_count.y - 1) / 2) * _space.y});
            copy.gameObject().SetActive(true);
        }
}

void GachaAnimationGridLayout::Destroy() {
    // Loops over a copy of the list, since destroying children may change the original. Every
    // child except the base sprite goes, not just generated ones.
    for (Transform* child : std::vector(transform().Children()))
        if (child != &_baseSprite->transform())
            child->gameObject().Destroy();
}

void BgTextLayout::Layout() {
    const auto& children = transform().Children();
    // Three children with a space of 40 get y = 40, 0 and -40; x and z are kept.
    const float top = float(int(children.size()) - 1) / 2 * space;
    for (size_t i = 0; i < children.size(); ++i)
        Zarodor::Extensions::SetLocalPositionY(*children[i], top - space * float(i));
}

void AspectKeepScaler::Awake() {
    _transformCache = transform();
    _originalScale = transform().LocalScale();
}

void AspectKeepScaler::LateUpdate() {
    if (Approximately(Scale, _scaleCache))
        return;
    _scaleCache = Scale;
    // Multiplies the scale saved in Awake rather than the current one, so successive values do not
    // build up: 2 and then 0.5 ends at half the original.
    _transformCache->SetLocalScale(_originalScale * Scale);
}

void GachaCameraScaler::Start() {
    const float aspect = Screen::Size().x / Screen::Size().y;
    // MinAspect is the larger number, so both differences are negative on screens between the
    // limits. An aspect of 16:9 gives t of about 0.49 and an orthographic size of about 8.58.
    const float t = Clamp01((aspect - MinAspect) / (MaxAspect - MinAspect));
    _camera->SetOrthographicSize(Lerp(MinCameraSize, MaxCameraSize, t));
    _camera->SetFieldOfView(Lerp(MinFOV, MaxFOV, t));
}

void GachaOutlineTypography::LateUpdate() {
    // The first text is the anchor, and text i lies i distances away from it. An empty list never
    // reaches _texts[0].
    for (size_t i = 1; i < _texts.size(); ++i)
        _texts[i]->transform().SetLocalPosition(_texts[0]->transform().LocalPosition() + _distance * float(i));
}

} // namespace Zav
