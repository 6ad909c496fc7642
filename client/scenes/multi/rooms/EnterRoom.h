#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"

namespace Zav {

/// Awaits the load of a waiting room. If it fails, the player reads why and stays on the old screen. Returns whether
/// the room is open.
Task<bool> EnterRoomAsync(Task<> load);

} // namespace Zav
