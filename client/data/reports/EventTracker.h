#pragma once
#include "client/Namespace.h"

#include <functional>
#include <map>
#include <string>

namespace Zav {

struct LiveStartInfo;

/// Reports analytics events. Without a receiver nothing is sent.
class EventTracker {
  public:
    using Parameters = std::map<std::string, std::string>;
    using Receiver = std::function<void(const std::string& name, const Parameters& parameters)>;

    static void SetReceiver(Receiver receiver);

    static void SendEvent(const std::string& name, const Parameters& parameters = {});
    static void SendStartLiveEvent(const LiveStartInfo& info);

    /// The token for push messages to this device; empty when unavailable.
    static inline std::string PushToken;
};

} // namespace Zav
