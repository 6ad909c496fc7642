#pragma once
#include "client/Namespace.h"
#include "shared/protocol/Method.h"

#include <set>
#include <unordered_map>

namespace Zav {

/// Logs the traffic of a `HubConnection`, except high-frequency messages and failure details.
class HubLog {
  public:
    using Writer = std::function<void(std::string_view text)>;

    HubLog(const std::vector<std::vector<MethodInfo>>& interfaces, Writer writer);

    void operator()(std::string_view direction, const std::string& message) const;

  private:
    std::unordered_map<int32_t, std::string> _names; ///< by method number
    Writer _writer;
};

template <class THub, class TReceiver> class StreamingLoggingInterceptor : public HubLog {
  public:
    explicit StreamingLoggingInterceptor(Writer writer)
        : HubLog({MethodsOf<THub>(), MethodsOf<TReceiver>()}, std::move(writer)) {}
};

} // namespace Zav
