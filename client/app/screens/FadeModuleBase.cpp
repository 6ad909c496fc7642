/*
 * Fades a module by animating the alpha of one canvas group, which is added if the object has
 * none.
 */
#include "client/app/screens/FadeModuleBase.h"

#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zav::FadeModuleBase)

namespace Zav {

void FadeModuleBase::Awake() {
    _canvasGroup = Zarodor::Extensions::GetOrAddComponent<CanvasGroup>(gameObject());
    // Starts invisible, so nothing shows before `OpenAsync` fades it in.
    _canvasGroup->SetAlpha(0);
}

Task<> FadeModuleBase::FadeAsync(float alpha) { return FadeTo(*_canvasGroup, alpha, FadeTime).SetRealTime().Wait(); }

} // namespace Zav
