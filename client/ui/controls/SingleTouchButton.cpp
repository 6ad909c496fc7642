/*
 * Gathers the graphics to tint once in `Awake`, then fades them at each state change.
 */
#include "client/ui/controls/SingleTouchButton.h"

COMPONENT(Zav::SingleTouchButton)
COMPONENT(Zav::SingleTouchToggle)
COMPONENT(Zav::TintButton)

namespace Zav {

void TintButton::Awake() {
    _childGraphics = GetComponentsInChildren<Graphic>(true);
    // Drops graphics that are listed as ignored or lie below the ignored parent.
    std::erase_if(_childGraphics, [this](const Ptr<Graphic>& graphic) {
        return std::ranges::count(_ignoreGraphics, graphic) > 0 ||
               (_ignoreGraphicsParent && graphic->transform().IsChildOf(*_ignoreGraphicsParent));
    });
}

void TintButton::ShowState(ControlState state, bool isInstant) {
    SingleTouchButton::ShowState(state, isInstant);
    // Without a state look, the children keep their tint as well.
    if (Look() == StateLook::None)
        return;
    for (const auto& graphic : _childGraphics)
        if (graphic)
            graphic->FadeTint(Colors().Of(state), isInstant ? 0 : Colors().fadeDuration);
}

} // namespace Zav
