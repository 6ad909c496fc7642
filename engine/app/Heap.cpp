#include "engine/app/Heap.h"

#include <cstdint>
#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace engine {

void UseLargePages() {
    constexpr int Reserve = 192 << 20, LargestFromHeap = 32 << 20, UsualGrowth = 128 << 10;
    // Large blocks come from the heap too, and what is given back is kept for the next ones.
    if (!mallopt(M_MMAP_THRESHOLD, LargestFromHeap) || !mallopt(M_TRIM_THRESHOLD, 2 * Reserve))
        return;              // another allocator
    mallopt(M_ARENA_MAX, 1); // for all threads: it is the others that decode pictures

    // The heap grows by the reserve at once, so that the system can be told about all of it.
    const auto page = uintptr_t(getpagesize());
    const uintptr_t begin = reinterpret_cast<uintptr_t>(sbrk(0)) / page * page;
    mallopt(M_TOP_PAD, Reserve);
    void* volatile moreThanItHas = std::malloc(LargestFromHeap / 2);
    mallopt(M_TOP_PAD, UsualGrowth);
    madvise(reinterpret_cast<void*>(begin), reinterpret_cast<uintptr_t>(sbrk(0)) - begin, MADV_HUGEPAGE);
    std::free(moreThanItHas);
}

} // namespace engine
