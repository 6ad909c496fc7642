/*
 * Destroys popups that were created but not opened, and blocks input while one is on its way.
 */
#include "client/app/popups/ShowPopup.h"

#include "framework/input/InputBlockController.h"
#include "framework/popup/Popup.h"

namespace Zav {

void DiscardUnopened(const Ptr<Component>& content) {
    const Transform* open = PopupRoot::Container();
    if (!content || !open || content->transform().IsChildOf(*open))
        return;
    // The content sits inside a frame, so destroying the content alone would leave the rest of the
    // popup behind.
    Transform* frame = &content->transform();
    while (frame->Parent())
        frame = frame->Parent();
    frame->gameObject().Destroy();
}

Task<> BlockUntilOpenAsync(Ptr<Component> content) {
    // Held by the coroutine, so the block also ends when the wait throws.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    co_await Zarodor::Popup::PopupObserver::Instance().OnShowPopup().First(content->DestroyToken());
}

} // namespace Zav
