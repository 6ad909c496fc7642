/*
 * Runs the registered benchmarks with global allocation functions that count successful and failed
 * requests per thread.
 */
#include "benchmarks/Allocations.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <new>

thread_local long allocations;

void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size))
        return memory;
    throw std::bad_alloc();
}
void* operator new(size_t size, std::align_val_t alignment) {
    ++allocations;
    // posix_memalign demands at least pointer alignment, so a request for 4 is raised to 8 on a
    // 64-bit system.
    if (void* memory; posix_memalign(&memory, std::max(size_t(alignment), sizeof(void*)), size) == 0)
        return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

BENCHMARK_MAIN();
