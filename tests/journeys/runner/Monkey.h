#pragma once
#include "client/Namespace.h"
#include "engine/app/Walkthrough.h"

namespace Zav {

class ServerProcess;

/// Adds the step `monkey TIMES seed NUMBER`: taps what a finger reaches, drags, types and presses the back key, at
/// random but alike for a seed, while some calls fail, rooms break and time passes. It ends at home, or throws when no
/// way leads there.
///
/// Errors in the log fail it at once, except those of what it lets fail. `audit` runs after each of its actions.
void DefineMonkey(Walkthrough& walkthrough, ServerProcess* server, std::function<Task<>(std::string where)> audit);

/// Gets home as a player would who has lost the way: by taps and the back key. Throws when no way leads there.
/// Ends earlier in a survey or a tutorial, and where a preview covers the screens.
Task<> ReturnHomeAsync(Walkthrough& walkthrough);

} // namespace Zav
