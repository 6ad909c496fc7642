#pragma once
#include "engine/app/ScopedState.h"
#include "engine/core/DateTime.h"
#include "framework/Namespace.h"

namespace Zarodor {

/// Server time as Unix seconds: the last value set, advanced by the device's clock.
class UnixTime {
  public:
    static int64_t Now() {
        return _saved->unixTime + (DateTime::UtcNow() - _saved->localTime).Ticks() / TimeSpan::TicksPerSecond;
    }
    static void SetNow(int64_t value) { _saved = {DateTime::UtcNow(), value}; }

  private:
    struct Saved {
        DateTime localTime = DateTime::FromUnixSeconds(0);
        int64_t unixTime = 0;
    };
    static inline PerApplication<Saved> _saved;
};

} // namespace Zarodor
