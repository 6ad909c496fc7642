#include "client/app/popups/PopupRoot.h"

#include "client/app/popups/FadeBelowPopups.h"
#include "engine/core/GameObject.h"
#include "engine/ui/BackdropBlur.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/TransformExtensions.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/Popup.h"
#include "framework/scene/SceneManager.h"

COMPONENT(Zav::PopupRoot)

namespace Zav {
namespace {

using Zarodor::Scene::SceneManager;

Ptr<PopupRoot> root;
Ptr<Component> fadingPicture;

/// Closes a popup that is left open when the player goes to another screen. The one that leads there closes itself, but
/// perhaps not those below it.
Task<> CloseWithScreenAsync(Ptr<Component> frame) {
    // A popup that opens during a screen change belongs to the screen that is shown afterwards.
    co_await While(&SceneManager::IsLoading);
    const auto screen = SceneManager::CurrentScene();
    if (!screen)
        co_return;
    // As long as input is blocked, the popup may be closing by itself.
    co_await Until([=] { return !frame || (!screen && !Zarodor::Input::InputBlockController::IsBlocking()); });
    if (!frame)
        co_return;
    constexpr float Seconds = 0.15f;
    co_await FadeTo(Zarodor::Extensions::GetOrAddComponent<CanvasGroup>(frame->gameObject()), 0, Seconds)
        .SetRealTime()
        .Wait();
    if (frame)
        frame->gameObject().Destroy();
}

/// A popup may open while another one, or the last picture of a story, still fades out. Its backdrop follows that, and
/// must not keep the picture of it.
Task<> FollowFadesAsync(Ptr<Component> frame) {
    const auto isFading = [](const Transform& popup) {
        const Ptr<CanvasGroup> group = popup.gameObject().GetComponent<CanvasGroup>();
        return group && group->Alpha() < 1;
    };
    const Ptr<BackdropBlur> backdrop = frame->GetComponentInChildren<BackdropBlur>(true);
    for (bool wasLive = false; backdrop && (wasLive || isFading(frame->transform())); co_await NextFrame()) {
        const bool isLive =
            fadingPicture || std::ranges::any_of(frame->transform().Parent()->Children(), [&](const Transform* other) {
                return other != &frame->transform() && isFading(*other);
            });
        backdrop->SetLive(isLive || wasLive); // also in the first frame without what has faded out
        wasLive = isLive;
    }
    if (backdrop)
        backdrop->SetLive(false);
}

} // namespace

void FollowFadeBelowPopups(Ptr<Component> picture) { fadingPicture = std::move(picture); }

void PopupRoot::Awake() {
    root = this;
    Zarodor::Popup::PopupObserver::Instance()
        .OnShowPopup()
        .Subscribe([this](const Ptr<Component>& frame) {
            frame->transform().SetParent(&transform(), Keep::Local);
            CloseWithScreenAsync(frame).Forget();
            FollowFadesAsync(frame).Forget();
        })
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
