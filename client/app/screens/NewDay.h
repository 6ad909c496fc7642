#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

/// For a screen that shows something of the day, such as free draws, missions or offers: loads it again when a new day
/// of the game begins, once nothing lies over it. Call it when the screen initialises, before it waits for anything.
void ReloadOnNewDay(Component& screen);

} // namespace Zav
