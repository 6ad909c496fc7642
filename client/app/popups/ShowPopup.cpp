#include "client/app/popups/ShowPopup.h"

namespace Zav {

void DiscardUnopened(const Ptr<Component>& content) {
    const Transform* open = PopupRoot::Container();
    if (!content || !open || content->transform().IsChildOf(*open))
        return;
    Transform* frame = &content->transform();
    while (frame->Parent())
        frame = frame->Parent();
    frame->gameObject().Destroy();
}

} // namespace Zav
