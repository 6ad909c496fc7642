/*
 * Leads presses of the back key to popups and buttons. Each registration gives `BackKey` a
 * callback and a test that says when to drop it. A button's callback looks at the top popup when
 * the key is pressed and hands the press over if that popup covers the button.
 */
#include "client/app/AndroidBackKey.h"

#include "client/app/Toast.h"
#include "client/app/popups/PopupRoot.h"
#include "engine/input/BackKey.h"
#include "framework/input/InputBlockController.h"

namespace Zav {
namespace {

bool PressTopPopup() {
    // The first target found below the popup's frame decides alone, even if it returns false.
    // Without a popup or a target the press is refused.
    if (const Ptr<Transform> frame = PopupRoot::TopPopup())
        for (const auto& component : frame->gameObject().GetComponentsInChildren<Component>())
            if (auto* target = dynamic_cast<IBackKeyTarget*>(component.Get()))
                return target->PressBackKey();
    return false;
}

/// A screen may register its button after a popup has opened over it, so this is checked at each press.
bool IsCovered(const Button& button) {
    const Ptr<Transform> frame = PopupRoot::TopPopup();
    // Climbs from the button to the root. Meeting the popup's frame on the way means that the
    // button is part of the popup and not covered by it.
    for (const Transform* node = &button.transform(); frame && node; node = node->Parent())
        if (node == frame.Get())
            return false;
    return bool(frame);
}

bool PressUnlessCovered(const std::vector<Ptr<Button>>& buttons) {
    // Only the first button is tested, so the list must not be empty and its buttons must share
    // one window.
    if (IsCovered(*buttons.front()))
        return PressTopPopup();
    return std::ranges::any_of(buttons, [](const auto& button) { return AndroidBackKey::TryClick(*button); });
}

} // namespace

bool AndroidBackKey::TryClick(Button& button) {
    // Read before the click, which may itself change whether the button can react.
    const bool canClick = button.CanReact();
    if (canClick)
        button.Click();
    return canClick;
}

void AndroidBackKey::RegisterPopup(Ptr<Component> popup) {
    RegisterCallback(PressTopPopup, [popup] { return !popup; });
}

void AndroidBackKey::RegisterCallback(std::function<bool()> callback, std::function<bool()> removeFunc) {
    BackKey::Listen(std::move(callback), std::move(removeFunc));
}

void AndroidBackKey::RegisterClickCallback(std::vector<Ptr<Button>> buttons) {
    // The first button's lifetime decides for the whole group.
    RegisterCallback([buttons] { return PressUnlessCovered(buttons); }, [buttons] { return !buttons.front(); });
}

void AndroidBackKey::RegisterClickCallbackWhileShown(Ptr<Button> button) {
    RegisterCallback([button] { return PressUnlessCovered({button}); },
                     [button] { return !button || !button->IsActiveAndEnabled(); });
}

void AndroidBackKey::Initialize() {
    BackKey::IgnoreWhile(Zarodor::Input::InputBlockController::IsBlocking);
    BackKey::SetRefused([] { Toast::Show(DefinedGameTextType::AndroidToast); });
}

} // namespace Zav
