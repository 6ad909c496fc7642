#pragma once
#include "engine/core/DateTime.h"
#include "localserver/Namespace.h"

#include <atomic>
#include <chrono>

namespace LocalServer {

/// The server's clock, in UTC. It keeps running after it was moved, and clients adopt it with their next answer.
/// Thread-safe.
class Clock {
  public:
    DateTime Now() const { return SystemNow() + TimeSpan(_offsetTicks); }
    void Set(DateTime now) { _offsetTicks = (now - SystemNow()).Ticks(); }
    void Advance(TimeSpan span) { _offsetTicks += span.Ticks(); }

  private:
    static DateTime SystemNow() {
        using namespace std::chrono;
        return DateTime::FromUnixMilliseconds(
            duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count());
    }

    std::atomic<int64_t> _offsetTicks = 0;
};

} // namespace LocalServer
