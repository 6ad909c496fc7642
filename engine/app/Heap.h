#pragma once

namespace engine {

/// Prepares the start-up heap: it uses huge pages where the system offers them, and another thread faults them in while
/// this one starts the graphics driver. Only the first call has an effect.
///
/// Each new page faults on its first write, and a screen-sized image spans two thousand small pages. Without this, page
/// faults dominate start-up time.
void PrepareHeap();

/// Faults in the memory for the next screen's pictures, on another thread. On a virtual machine, new memory can take
/// ten times as long as the decoding of the picture that is written to it.
void PrepareForNextScreen();

/// Returns free memory to the system, on another thread, if there is much of it. Screens open faster in a heap that
/// keeps its memory, so this is for quiet moments.
void ReturnFreeMemory();

} // namespace engine
