#include "engine/core/FrameCost.h"

#include <algorithm>
#include <ctime>

namespace engine {
namespace {

bool isRead; // asking the system for the time costs as much as a simple frame
double start, longest, asideSince;
int asides;

/// What this thread has worked, whatever else the machine does.
double Worked() {
    if (!isRead)
        return 0;
    timespec time = {};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1000 + double(time.tv_nsec) / 1'000'000;
}

} // namespace

double FrameCost::TakeLongest() {
    if (!std::exchange(isRead, true))
        start = asideSince = Worked();
    Split();
    return std::exchange(longest, 0);
}

void FrameCost::Split() {
    const double now = Worked();
    longest = std::max(longest, now - std::exchange(start, now));
}

FrameCost::Aside::Aside() {
    if (asides++ == 0)
        asideSince = Worked();
}

FrameCost::Aside::~Aside() {
    if (--asides == 0)
        start += Worked() - asideSince;
}

} // namespace engine
