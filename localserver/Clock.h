#pragma once
#include "engine/core/DateTime.h"
#include "localserver/Namespace.h"

#include <atomic>
#include <chrono>

namespace LocalServer {

/// The server's clock, in UTC. The clients follow it.
class Clock {
  public:
    DateTime Now() const { return SystemNow() + TimeSpan(_ahead); }
    void Set(DateTime now) { _ahead = (now - SystemNow()).Ticks(); }

  private:
    static DateTime SystemNow() {
        using namespace std::chrono;
        return DateTime::FromUnixMilliseconds(
            duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count());
    }

    std::atomic<int64_t> _ahead = 0; ///< ticks
};

} // namespace LocalServer
