/*
 * Fades one shared toast in, holds it and fades it out; Show does nothing until a toast has
 * awoken.
 */
#include "client/app/Toast.h"

#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::Toast)

namespace Zav {
namespace {

Ptr<Toast> toast;

} // namespace

void Toast::Awake() {
    toast = this;
    _canvasGroup->SetAlpha(0);
}

void Toast::Show(GameText text) {
    if (!toast)
        return;
    toast->_text->SetText(text);
    // Without this, the previous sequence could fade out the new text.
    toast->_motion.Stop();
    toast->_motion = Sequence();
    toast->_motion.Append(FadeTo(*toast->_canvasGroup, 1, 0.2f))
        .AppendInterval(2.4f)
        .Append(FadeTo(*toast->_canvasGroup, 0, 0.2f))
        .SetRealTime();
}

} // namespace Zav
