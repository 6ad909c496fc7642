#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"

namespace Zav {

/// Prints how long each screen took from the tap to the start of its fade, how long each popup took to open, and each
/// frame at other times in which the game's own thread worked long. `tools/tour` reads these lines.
Task<> PrintTimesAsync();

/// Prints the memory that the program holds.
void PrintMemory();

} // namespace Zav
