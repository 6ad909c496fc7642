#pragma once
#include "client/Namespace.h"
#include "framework/scene/SceneManager.h"

namespace Zav {

/// Loads a screen and calls its `InitializeAsync` with these arguments: `OpenScreenAsync<CardDetailPresenter>(card)`.
/// The arguments stay on the back stack, for when the player comes back to the screen.
template <class T, class... Args> Task<> OpenScreenAsync(Args... args) {
    return Zarodor::Scene::SceneManager::LoadSceneAsync<T>([=](T& screen) { return screen.InitializeAsync(args...); });
}

} // namespace Zav
