#include "framework/adv/objects/ADVViewObjectBase.h"

#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/TransformExtensions.h"

#include <cmath>

namespace Zarodor::ADV {

void ADVViewObjectBase::Hide() {
    if (OnHide)
        OnHide();
    gameObject().Destroy();
}

Task<> ADVViewObjectBase::MoveAsync(float from, float to, Ease easeType, float duration) {
    Show();
    _move.Stop();
    const float start = from == 0 ? rect().AnchoredPosition().x : from;
    Extensions::SetAnchoredPositionX(rect(), start);
    _move = AnchoredMoveToX(rect(), to, duration).SetEase(easeType);
    co_await RunTweenAsync(_move, duration);
    if (IsAlive() && OnMoved)
        OnMoved(start, to);
}

Task<> ADVViewObjectBase::FadeAsync(FadeType fadeType, float duration) {
    const Ptr<CanvasGroup> group = _canvasGroup ? _canvasGroup : GetComponent<CanvasGroup>();
    if (!group)
        return Done();
    const float end = fadeType == FadeType::FadeIn ? 1 : 0;
    _fade.Stop();
    group->SetAlpha(1 - end);
    _fade = FadeTo(*group, end, duration);
    return RunTweenAsync(_fade, duration);
}

Task<> ADVViewObjectBase::ChangeScaleToBodyAsync(float scale, float duration, bool isFix) {
    constexpr float ReturnShare = 0.1f;
    _zoom.Stop();
    if (!gameObject().IsActive() && duration == 0) {
        Body().SetLocalScale({scale, scale, scale});
        return Done();
    }
    Sequence zoom;
    zoom.Append(ScaleTo(Body(), scale, duration).SetEase(Ease::OutExpo));
    if (!isFix)
        zoom.Append(ScaleTo(Body(), 1, duration * ReturnShare));
    _zoom = zoom.TieTo(Body());
    return RunTweenAsync(_zoom, duration);
}

Task<> ADVViewObjectBase::ShakeAsync(float power, float duration, bool) {
    return duration > 0 ? StartShake(power, duration).Wait() : Done();
}

Tween ADVViewObjectBase::StartShake(float power, float duration) {
    _shake.Complete();
    return _shake = Shake(Body(), duration, {power, power});
}

Task<> ADVViewObjectBase::JumpAsync(float power, int count, float duration) {
    _jump.Complete();
    // Only y is written, so the object can move sideways meanwhile.
    const auto hop = [this, power, hops = float(std::max(count, 1)), ground = rect().AnchoredPosition().y](float t) {
        const float arc = t * hops - std::floor(t * hops);
        Extensions::SetAnchoredPositionY(rect(), ground + power * 4 * arc * (1 - arc));
    };
    _jump = Tween::Progress(duration, hop).SetEase(Ease::Linear).TieTo(*this);
    return RunTweenAsync(_jump, duration);
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVViewObjectBase)
COMPONENT(Zarodor::ADV::ADVViewObjectPlain)
