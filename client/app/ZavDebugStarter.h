#pragma once
#include "client/Namespace.h"
#include "engine/app/ScopedState.h"
#include "framework/scene/SceneManager.h"

namespace Zav {

/// Logs in and loads the data that the title normally prepares, for screens that are opened directly.
Task<> EnterGameAsync();

/// Set by `EnterGameAsync`. Home then skips popups that delay a developer, such as the login bonus.
inline PerApplication<bool> SkipsLoginAnnouncements;

/// Opens a screen directly, for development. Name the derived class NameDebugStarter, and pass the screen its
/// parameters in `InitializeAsync`.
template <class T> class ZavDebugStarter : public Zarodor::Scene::SceneManager::DebugStarterBase<T> {
  protected:
    Task<> AwakeAsync() override { return EnterGameAsync(); }
};

} // namespace Zav
