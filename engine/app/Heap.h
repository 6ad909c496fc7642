#pragma once

namespace engine {

/// Makes the first memory that the program will take cheap: it comes in large pages where the system gives them on
/// request, and another thread brings them in while this one starts the graphics driver. Only the first call counts.
///
/// Every new page costs a fault when it is first written, and a picture of the screen's size has two thousand small
/// ones. Left alone, faults are the larger part of the time that the program takes to start.
void PrepareHeap();

} // namespace engine
