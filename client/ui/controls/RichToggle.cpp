/*
 * Switches two sets of texts and objects in opposition, so that one set shows for on and the other
 * for off.
 */
#include "client/ui/controls/RichToggle.h"

COMPONENT(Zav::RichToggle)

namespace Zav {

void RichToggle::SetOnText(std::string value) {
    if (_onText)
        _onText->SetText(std::move(value));
}

void RichToggle::SetOffText(std::string value) {
    if (_offText)
        _offText->SetText(std::move(value));
}

// Matches the content to the toggle's initial state.
void RichToggle::Awake() { Show(_toggle->IsOn()); }

void RichToggle::Show(bool isOn) {
    if (_onText)
        _onText->gameObject().SetActive(isOn);
    if (_offText)
        _offText->gameObject().SetActive(!isOn);
    // Entries here are used without a null check, unlike the texts.
    for (auto& object : _onGameObjects)
        object->SetActive(isOn);
    for (auto& object : _offGameObjects)
        object->SetActive(!isOn);
}

} // namespace Zav
