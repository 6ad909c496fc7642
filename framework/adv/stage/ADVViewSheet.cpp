/*
 * Fades a stage-wide sheet by setting its opacity to the start value at once and then running a
 * tween to the end value, which the returned task waits for.
 */
#include "framework/adv/stage/ADVViewSheet.h"

#include "engine/ui/GraphicTweens.h"
#include "framework/adv/objects/ADVViewObjectBase.h"

namespace Zarodor::ADV {

Task<> ADVViewSheet::FadeAsync(float from, float to, float duration) {
    // Two fades would otherwise both write the opacity.
    _fade.Stop();
    _canvasGroup->SetAlpha(from);
    _fade = FadeTo(*_canvasGroup, to, duration);
    return RunTweenAsync(_fade, duration);
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVViewSheet)
COMPONENT(Zarodor::ADV::ADVViewForeground)
COMPONENT(Zarodor::ADV::ADVViewMiddleground)
COMPONENT(Zarodor::ADV::ADVForegroundImageManager)
COMPONENT(Zarodor::ADV::ADVMiddlegroundImageManager)
