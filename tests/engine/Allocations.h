#pragma once
#include <atomic>
#include <sanitizer/allocator_interface.h>

/// How often a call allocates memory.
template <class F> int CountAllocations(F&& call) {
    static std::atomic<int> count;
    static int installed = __sanitizer_install_malloc_and_free_hooks([](const volatile void*, size_t) { ++count; },
                                                                     [](const volatile void*) {});
    int before = count;
    call();
    return installed ? count - before : -1;
}
