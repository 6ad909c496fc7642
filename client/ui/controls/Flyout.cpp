/*
 * Makes a window close itself. The bound button toggles the window's active state, and each
 * activation registers a back key callback. While the window is active, it checks every frame for
 * a new touch outside its rectangle.
 */
#include "client/ui/controls/Flyout.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/sound/SoundExtensions.h"
#include "engine/input/Touches.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/pointer/Pointers.h"

COMPONENT(Zav::Flyout)

namespace Zav {

void Flyout::Bind(GameObject& window, Button& button) {
    window.AddComponent<Flyout>();
    AddSE(button.OnClick()).Subscribe([window = Ptr<GameObject>(window)] { window->SetActive(!window->IsActive()); });
}

void Flyout::OnEnable() {
    // The callbacks may outlive the window, so they hold a `Ptr` that can be tested for null
    // instead of `this`.
    const Ptr<Flyout> self = *this;
    AndroidBackKey::RegisterCallback(
        [self] {
            SoundPlayer::SE().Play(OutgameSE::Cancel);
            self->gameObject().SetActive(false);
            return true;
        },
        [self] { return !self || !self->IsActiveAndEnabled(); });
}

void Flyout::Update() {
    if (!Touches::WentDown() || Pointers::Selected() || PopupRoot::AnyPopup())
        return;
    // If the touch cannot be converted to a local place, the window stays open.
    const auto place = Canvas::ToLocal(Touches::PointerPosition(), transform());
    if (place && !gameObject().rect().Rect().Contains(*place))
        gameObject().SetActive(false);
}

} // namespace Zav
