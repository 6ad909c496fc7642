/*
 * Shows one of two labels according to a toggle, by alpha alone, so both objects stay active.
 * `StartWith` applies the current state at once, before the toggle first changes.
 */
#include "client/ui/controls/ToggleTextMeshChanger.h"

#include "engine/ui/controls/Toggle.h"

COMPONENT(Zav::ToggleTextMeshChanger)

namespace Zav {

void ToggleTextMeshChanger::Start() {
    if (const auto toggle = GetComponent<Toggle>())
        toggle->OnChanged().StartWith(toggle->IsOn()).Subscribe([this](bool isOn) { ChangeAlpha(isOn); }).AddTo(*this);
}

void ToggleTextMeshChanger::ChangeAlpha(bool isOn) {
    if (!_onText || !_offText)
        return;
    _onText->SetAlpha(isOn ? 1 : 0);
    _offText->SetAlpha(isOn ? 0 : 1);
}

} // namespace Zav
