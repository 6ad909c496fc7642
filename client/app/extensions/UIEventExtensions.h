#pragma once
#include "client/app/popups/ShowPopup.h"
#include "framework/scene/SceneManager.h"

// Common button actions, such as `SetLoadScene<HomePresenter>(AddSE(_homeButton->OnClick()))`. The tasks are not
// awaited.

namespace Zav {

template <class T, class V>
Disposable SetLoadScene(const Stream<V>& event,
                        std::type_identity_t<Zarodor::Scene::SceneManager::Initializer<T>> initializer = nullptr) {
    return event.Subscribe([initializer] { Zarodor::Scene::SceneManager::LoadSceneAsync<T>(initializer).Forget(); });
}

/// Without a task the popup is only shown.
template <class T, class V>
Disposable SetShowPopup(const Stream<V>& event, std::type_identity_t<std::function<Task<>(T&)>> showTask = nullptr) {
    return event.Subscribe([showTask] {
        WithPopupAsync<T>([showTask](T& popup) { return showTask ? showTask(popup) : popup.ShowAsync(); }).Forget();
    });
}

} // namespace Zav
