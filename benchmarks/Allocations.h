#pragma once
#include <atomic>

/// How often the program has asked for memory.
extern std::atomic<long> allocations;
