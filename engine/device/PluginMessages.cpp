/*
 * Looks up receivers by object and method name. Send may run on any thread because it touches the
 * map only inside the delivered function; SetReceiver takes no lock and so belongs on the main
 * thread.
 */
#include "engine/device/PluginMessages.h"

#include "engine/core/Background.h"
#include "engine/core/Log.h"

#include <map>

namespace engine {
namespace {

std::map<std::pair<std::string, std::string>, PluginMessages::Receiver> receivers;

}

void PluginMessages::SetReceiver(const std::string& object, const std::string& method, Receiver receiver) {
    receivers[{object, method}] = std::move(receiver);
}

void PluginMessages::Send(const std::string& object, const std::string& method, const std::string& text) {
    Background::Deliver([object, method, text] {
        // Calls a copy, so a receiver may replace or remove itself while it runs.
        if (auto receiver = receivers[{object, method}])
            receiver(text);
        else
            Log::Warning("nobody receives the message " + method + " to " + object);
    });
}

} // namespace engine
