#pragma once
#include "client/Namespace.h"

#include <map>
#include <string>

namespace Zav {

struct LiveStartInfo;

/// Reports analytics events. No service collects them, so they go to the log.
class EventTracker {
  public:
    using Parameters = std::map<std::string, std::string>;

    static void SendEvent(const std::string& name, const Parameters& parameters = {});
    static void SendStartLiveEvent(const LiveStartInfo& info);

    /// The token for push messages to this device; empty when unavailable.
    static inline std::string PushToken;
};

} // namespace Zav
