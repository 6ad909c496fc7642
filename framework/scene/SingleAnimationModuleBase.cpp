/*
 * Drives one clip through its speed and direction; `Awake` must run first, because it fills the
 * cached members that opening and closing use.
 */
#include "framework/scene/SingleAnimationModuleBase.h"

#include "framework/extensions/PlaybackExtensions.h"
#include "framework/extensions/TransformExtensions.h"

namespace Zarodor::Scene {

void SingleAnimationModuleBase::Awake() {
    animationCache = Extensions::GetOrAddComponent<Animation>(gameObject());
    animationStateCache = animationCache->States().front();
    // At speed 0 the `Play` below holds the clip still until `OpenAsync` sets the speed to 1.
    animationStateCache->SetSpeed(0);
    animationCache->Play(animationStateCache);
}

Task<> SingleAnimationModuleBase::OpenAsync() {
    animationStateCache->SetSpeed(1);
    return animationCache->WaitUntilStopped();
}

Task<> SingleAnimationModuleBase::CloseAsync() {
    Extensions::PlayReverse(*animationCache);
    return animationCache->WaitUntilStopped();
}

} // namespace Zarodor::Scene
