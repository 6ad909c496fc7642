/*
 * Turns pointer clicks and long presses into events as long as the control can react.
 */
#include "engine/ui/controls/Button.h"

COMPONENT(engine::Button)

namespace engine {

void Button::Click() {
    if (CanReact())
        _onClick.Publish();
}

bool Button::OnLongPressed(const PointerEvent&) {
    if (!CanReact() || !_onLongPress.HasSubscribers())
        return false;
    _onLongPress.Publish();
    return true;
}

} // namespace engine
