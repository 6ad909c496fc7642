#pragma once
#include "client/Namespace.h"
#include "engine/app/Walkthrough.h"

namespace Zav {

class ServerProcess;

/// Adds the steps that know the game: `open`, `clock` and `finish`. `server` is null if it was started by someone else.
void DefineGameSteps(Walkthrough& walkthrough, ServerProcess* server);

} // namespace Zav
