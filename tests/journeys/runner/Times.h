#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"

namespace Zav {

/// Prints how long each change of the screen took from the tap until the new one was open, without waiting for the next
/// frames, and each frame at other times in which the game's own thread worked long. `tools/tour` reads these lines.
Task<> PrintTimesAsync();

/// Prints the memory that the program holds.
void PrintMemory();

} // namespace Zav
