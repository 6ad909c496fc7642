#pragma once
#include "client/Namespace.h"
#include "engine/app/ScopedState.h"
#include "framework/scene/SceneManager.h"

namespace Zav {

/// Logs in and brings what the game needs from its start, as the title does, for screens that are opened by themselves.
Task<> EnterGameAsync();

/// Set by `EnterGameAsync`. Home then leaves out what would stand between a developer and it, such as the login bonus.
inline PerApplication<bool> SkipsLoginAnnouncements;

/// Opens a screen by itself, for development. Derive from it as NameDebugStarter, and give the screen what it needs in
/// `InitializeAsync`.
template <class T> class ZavDebugStarter : public Zarodor::Scene::SceneManager::DebugStarterBase<T> {
  protected:
    Task<> AwakeAsync() override { return EnterGameAsync(); }
};

} // namespace Zav
