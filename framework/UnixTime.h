#pragma once
#include "engine/core/DateTime.h"
#include "framework/Namespace.h"

namespace Zarodor {

/// Seconds since 1970 on the server's clock: what was set last runs on at the pace of the device's clock.
class UnixTime {
  public:
    static int64_t Now() {
        return _savedUnixTime + (DateTime::UtcNow() - _savedLocalTime).Ticks() / TimeSpan::TicksPerSecond;
    }
    static void SetNow(int64_t value) {
        _savedLocalTime = DateTime::UtcNow();
        _savedUnixTime = value;
    }

  private:
    static inline DateTime _savedLocalTime = DateTime::FromUnixSeconds(0);
    static inline int64_t _savedUnixTime = 0;
};

} // namespace Zarodor
