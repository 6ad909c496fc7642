#pragma once
#include <cstddef>
#include <sanitizer/allocator_interface.h>
#include <stdexcept>

/// The number of allocations and deallocations.
struct MemoryCalls {
    int allocations = 0, frees = 0;
};

inline thread_local MemoryCalls* countedCalls;

/// The sanitizer has room for a few hooks only, so all tests share these.
inline bool InstallMemoryHooks() {
    static const bool installed = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, size_t) {
            if (countedCalls)
                ++countedCalls->allocations;
        },
        [](const volatile void*) {
            if (countedCalls)
                ++countedCalls->frees;
        });
    return installed;
}

/// Counts what a call allocates and frees on this thread.
template <class F> MemoryCalls CountMemoryCalls(F&& call) {
    if (!InstallMemoryHooks())
        throw std::runtime_error("allocations cannot be counted");
    MemoryCalls calls;
    countedCalls = &calls;
    call();
    countedCalls = nullptr;
    return calls;
}

template <class F> int CountAllocations(F&& call) { return CountMemoryCalls(call).allocations; }
