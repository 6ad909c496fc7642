#include "engine/app/Heap.h"

#include "engine/core/Background.h"

#include <fstream>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace engine {
namespace {

constexpr int Megabyte = 1 << 20;
constexpr int Reserve = 512 * Megabyte;    // occupies no memory until it is used
constexpr int FirstScreen = 80 * Megabyte; // roughly what the first screen uses
constexpr int NextScreen = 48 * Megabyte;  // more than the largest picture

bool isPrepared; // so that blocks of any size come from the heap

/// Allocates memory, writes to each of its pages and frees it, so that the heap holds pages that no longer fault. Each
/// piece can be used while the next is written.
void TouchPages(size_t size) {
    constexpr size_t Piece = 4 * Megabyte;
    std::vector<std::unique_ptr<char[]>> pieces(size / Piece);
    for (auto& piece : pieces)
        piece.reset(new char[Piece]);
    for (auto& piece : pieces) {
        volatile char* bytes = piece.get();
        for (size_t position = 0, page = size_t(getpagesize()); position < Piece; position += page)
            bytes[position] = 0;
        piece.reset();
    }
}

/// Adds the reserve to the heap at once, so that one call can request huge pages for all of it.
void Grow() {
    constexpr int UsualGrowth = Megabyte / 8, MoreThanItHas = 31 * Megabyte;
    char* begin = static_cast<char*>(sbrk(0));
    begin -= reinterpret_cast<uintptr_t>(begin) % uintptr_t(getpagesize());
    mallopt(M_TOP_PAD, Reserve);
    void* volatile block = malloc(MoreThanItHas);
    free(block);
    mallopt(M_TOP_PAD, UsualGrowth);
    madvise(begin, size_t(static_cast<char*>(sbrk(0)) - begin), MADV_HUGEPAGE);
}

/// Faults in the memory where the next large block will be. Its content stays, so others may use it meanwhile.
void FaultInNextBlock() {
    void* volatile block = malloc(NextScreen);
    const auto place = reinterpret_cast<uintptr_t>(block), begin = place - place % uintptr_t(getpagesize());
    free(block);
    // In pieces, because no thread can map a file, such as a font, while the system works on one.
    for (uintptr_t done = 0; done < NextScreen; done += Megabyte)
        madvise(reinterpret_cast<void*>(begin + done), Megabyte, MADV_POPULATE_WRITE);
}

/// The size of the freed memory that the process still occupies.
size_t HeldFreeMemory() {
    size_t total = 0, resident = 0, shared = 0;
    std::ifstream("/proc/self/statm") >> total >> resident >> shared;
    const auto heap = mallinfo2();
    const size_t own = (resident - shared) * size_t(getpagesize()), used = heap.uordblks + heap.hblkhd;
    return own > used ? own - used : 0;
}

} // namespace

void PrepareHeap() {
    // Uses one heap for all threads and for large blocks, and keeps freed memory in it. Other allocators than glibc's
    // reject these settings.
    if (isPrepared || !mallopt(M_ARENA_MAX, 1))
        return;
    isPrepared = true;
    mallopt(M_MMAP_MAX, 0); // the system takes longer to provide a large picture's memory than its decoding takes
    mallopt(M_TRIM_THRESHOLD, 2 * Reserve);
    Grow();
    Background::Start([] { TouchPages(FirstScreen); });
}

void PrepareForNextScreen() {
    if (isPrepared)
        Background::Run("free memory", FaultInNextBlock).Forget();
}

void ReturnFreeMemory() {
    if (HeldFreeMemory() > NextScreen + 64 * size_t(Megabyte))
        Background::Start([] {
            malloc_trim(0); // also releases the reserve
            Grow();
            FaultInNextBlock();
        });
}

} // namespace engine
