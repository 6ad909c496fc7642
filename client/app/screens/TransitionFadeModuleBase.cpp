/*
 * Replaces the fade with a moving shutter while the screen is covered. The content then appears or
 * vanishes at once, and the shutter uncovers the view.
 */
#include "client/app/screens/TransitionFadeModuleBase.h"

COMPONENT(Zav::TransitionFadeModuleBase)

namespace Zav {

Task<> TransitionFadeModuleBase::FinishOpenAsync() {
    if (IsCovered()) {
        _canvasGroup->SetAlpha(1);
        co_await TransitAsync(false);
    }
    co_await FadeModuleBase::FinishOpenAsync();
}

Task<> TransitionFadeModuleBase::CloseAsync() {
    if (!IsCovered())
        return FadeModuleBase::CloseAsync();
    _canvasGroup->SetAlpha(0);
    return TransitAsync(false);
}

Task<> TransitionFadeModuleBase::TransitAsync(bool isIn) {
    if (!_transition)
        co_return;
    _transition->gameObject().SetActive(true);
    // The shutter opens towards the other side. Its content is turned back, so that it does not move.
    const float turned = isIn ? 0 : 180;
    _transition->transform().SetLocalEulerAngles({0, 0, turned});
    // The child's angle adds to its parent's: 0 + 15 when covering, 180 + 195 = 375 when
    // uncovering, which is the same 15 degrees.
    if (auto& children = _transition->transform().Children(); !children.empty())
        children.front()->SetLocalEulerAngles({0, 0, turned + Shutter::Slant});
    auto draw = [shutter = _transition](float factor) { shutter->SetFactor(factor); };
    // Sets the starting position before the animation, so the shutter does not appear with its
    // previous factor.
    draw(isIn ? 0 : 1);
    co_await Tween::Between<float>(isIn ? 0 : 1, isIn ? 1 : 0, TransitTime, draw)
        .TieTo(*_transition)
        .SetRealTime()
        .Wait();
    // Stays active after covering, which is how `IsCovered` recognises the state later.
    _transition->gameObject().SetActive(isIn);
}

} // namespace Zav
