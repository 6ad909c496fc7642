#include "engine/app/Heap.h"

#include "engine/core/Background.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace engine {
namespace {

constexpr int Megabyte = 1 << 20;
constexpr int Reserve = 192 * Megabyte;    // takes no room until it is used
constexpr int FirstScreen = 80 * Megabyte; // about what is used by then

/// Takes memory, writes to each of its pages, and gives it back to the heap.
void Touch(size_t size) {
    const std::unique_ptr<char[]> block(new char[size]);
    volatile char* bytes = block.get();
    for (size_t place = 0, page = size_t(getpagesize()); place < size; place += page)
        bytes[place] = 0;
}

} // namespace

void PrepareHeap() {
    static bool isPrepared = false;
    // One heap for all threads and for large blocks too, which keeps what is given back. Other allocators refuse.
    if (std::exchange(isPrepared, true) || !mallopt(M_ARENA_MAX, 1))
        return;
    mallopt(M_MMAP_THRESHOLD, 32 * Megabyte);
    mallopt(M_TRIM_THRESHOLD, 2 * Reserve);

    // It grows by the reserve at once, so that the system can be told about all of it.
    constexpr int UsualGrowth = Megabyte / 8;
    char* begin = static_cast<char*>(sbrk(0));
    begin -= reinterpret_cast<uintptr_t>(begin) % uintptr_t(getpagesize());
    mallopt(M_TOP_PAD, Reserve);
    void* volatile moreThanItHas = malloc(Megabyte);
    free(moreThanItHas);
    mallopt(M_TOP_PAD, UsualGrowth);
    madvise(begin, size_t(static_cast<char*>(sbrk(0)) - begin), MADV_HUGEPAGE);

    Background::Start([] { Touch(FirstScreen); });
}

void ReturnFreeMemory() {
    if (mallinfo2().fordblks > 64 * size_t(Megabyte))
        Background::Start([] { malloc_trim(0); });
}

} // namespace engine
