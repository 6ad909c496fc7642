#pragma once
#include "client/Namespace.h"

#include <functional>
#include <map>
#include <string>

namespace Zav {

struct LiveStartInfo;

/// Tells the makers of the game what players do with it. Whoever counts it sets a receiver; without one nothing leaves
/// the program.
class EventTracker {
  public:
    using Parameters = std::map<std::string, std::string>;
    using Receiver = std::function<void(const std::string& name, const Parameters& parameters)>;

    static void SetReceiver(Receiver receiver);

    static void SendEvent(const std::string& name, const Parameters& parameters = {});
    static void SendStartLiveEvent(const LiveStartInfo& info);

    /// By which the server reaches this device with a message; empty when it cannot.
    static inline std::string PushToken;
};

} // namespace Zav
