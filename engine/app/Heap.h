#pragma once

namespace engine {

/// Has the memory that the program will take first come in large pages, where the system gives them on request.
/// Only what is used takes room.
///
/// Every new page costs a fault when it is first written, and a picture of the screen's size has two thousand small
/// ones. With those, faults are the larger part of the time that the program takes to start.
void UseLargePages();

} // namespace engine
