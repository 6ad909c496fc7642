#pragma once
#include "engine/core/DateTime.h"
#include "framework/Namespace.h"

namespace Zarodor {

/// Server time as Unix seconds: the last value set, advanced by the device's clock.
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
