/*
 * Moves the next pooled effect to each new touch and restarts it, or hides all created copies
 * while effects are disabled.
 */
#include "client/app/ScreenTapEffectController.h"

#include "engine/input/Touches.h"
#include "engine/ui/Canvas.h"

COMPONENT(Zav::ScreenTapEffectController)

namespace Zav {

void ScreenTapEffectController::Update() {
    if (*Disabled) {
        for (auto& effect : _buffer->Buffers())
            if (effect)
                effect->gameObject().SetActive(false);
    } else if (auto place =
                   Touches::WentDown() ? Canvas::ToLocal(Touches::PointerPosition(), *_canvas) : std::nullopt) {
        RectTransform& effect = _buffer->Get();
        // The copy is placed before it is activated, so that the effect does not start at its
        // previous position.
        effect.SetAnchoredPosition(*place);
        effect.gameObject().SetActive(true);
    }
}

} // namespace Zav
