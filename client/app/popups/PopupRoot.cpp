#include "client/app/popups/PopupRoot.h"

#include "engine/core/GameObject.h"
#include "framework/popup/Popup.h"

COMPONENT(Zav::PopupRoot)

namespace Zav {
namespace {

Ptr<PopupRoot> root;

} // namespace

void PopupRoot::Awake() {
    root = this;
    Zarodor::Popup::PopupObserver::Instance()
        .OnShowPopup()
        .Subscribe([this](const Ptr<Component>& frame) { frame->transform().SetParent(&transform(), Keep::Local); })
        .AddTo(*this);
}

Transform* PopupRoot::Container() { return root ? &root->transform() : nullptr; }

void PopupRoot::DestroyAllPopups() {
    if (root)
        for (Transform* popup : std::vector(root->transform().Children()))
            popup->gameObject().Destroy();
}

bool PopupRoot::AnyPopup() { return root && root->transform().ChildCount() > 0; }

Ptr<Transform> PopupRoot::TopPopup() {
    Transform* top = nullptr;
    if (root)
        for (Transform* popup : root->transform().Children())
            if (popup->gameObject().IsActiveInScene())
                top = popup;
    return top;
}

} // namespace Zav
