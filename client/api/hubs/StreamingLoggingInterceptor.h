#pragma once
#include "client/Namespace.h"
#include "shared/protocol/Method.h"

#include <set>
#include <unordered_map>

namespace Zav {

/// Writes down what a client and a hub say to each other: the listener of a `HubConnection`. What comes all the time,
/// and the reasons of failures, are left out.
class HubLog {
  public:
    using Writer = std::function<void(std::string_view text)>;

    HubLog(const std::vector<std::vector<MethodInfo>>& interfaces, Writer writer);

    void operator()(std::string_view direction, const std::string& message) const;

  private:
    std::unordered_map<int32_t, std::string> _names; ///< by the numbers of their methods
    Writer _writer;
};

template <class THub, class TReceiver> class StreamingLoggingInterceptor : public HubLog {
  public:
    explicit StreamingLoggingInterceptor(Writer writer)
        : HubLog({MethodsOf<THub>(), MethodsOf<TReceiver>()}, std::move(writer)) {}
};

} // namespace Zav
