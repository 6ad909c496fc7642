/*
 * Turns packed hub messages into log lines. The constructor maps method numbers to names; each
 * message is then read up to its method number, looked up in that map and written with its
 * remaining value as JSON. A method is silenced simply by being absent from the map.
 */
#include "client/api/hubs/StreamingLoggingInterceptor.h"

#include "engine/wire/MessagePackToJson.h"

namespace Zav {

HubLog::HubLog(const std::vector<std::vector<MethodInfo>>& interfaces, Writer writer) : _writer(std::move(writer)) {
    static constexpr std::string_view Frequent[] = {"SendLiveInfoAsync", "OnReceiveLiveInfo", "PingAsync"};
    for (const auto& methods : interfaces)
        for (const MethodInfo& method : methods)
            if (std::ranges::find(Frequent, method.Name) == std::end(Frequent))
                _names[method.Id()] = method.Name;
}

void HubLog::operator()(std::string_view direction, const std::string& message) const {
    try {
        MessagePackReader reader(message);
        const uint32_t length = reader.ReadArray();
        if (length > 3)
            return;
        // An array of three has one more element before the method number. Unless it is skipped,
        // the lookup would take the wrong value.
        if (length == 3)
            reader.Skip();
        auto method = _names.find(reader.ReadInteger<int32_t>());
        if (method != _names.end())
            _writer("[" + std::string(direction) + "]" + method->second + ": " + MessagePackToJson(reader));
    } catch (const WireError&) {
        // The receiver reports damaged messages.
    }
}

} // namespace Zav
