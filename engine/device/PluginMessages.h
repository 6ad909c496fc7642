#pragma once
#include <functional>
#include <string>

namespace engine {

/// Messages from code outside of the engine to a method of an object, both chosen by their names, with one text.
class PluginMessages {
  public:
    using Receiver = std::function<void(const std::string& text)>;

    /// Replaces the receiver of the same names; an empty one ends it.
    static void SetReceiver(const std::string& object, const std::string& method, Receiver receiver);

    /// Any thread may send; the receiver is called on the main thread. A message to nobody is reported.
    static void Send(const std::string& object, const std::string& method, const std::string& text);
};

} // namespace engine
