#pragma once
#include <functional>
#include <string>

namespace engine {

/// String messages from native plugins, addressed by object name and method name.
class PluginMessages {
  public:
    using Receiver = std::function<void(const std::string& text)>;

    /// Replaces the receiver for these names; an empty one removes it.
    static void SetReceiver(const std::string& object, const std::string& method, Receiver receiver);

    /// Thread-safe; the receiver runs on the main thread. A message without a receiver is logged.
    static void Send(const std::string& object, const std::string& method, const std::string& text);
};

} // namespace engine
