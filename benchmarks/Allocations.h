#pragma once
#include <atomic>

/// The number of allocations so far.
extern std::atomic<long> allocations;
