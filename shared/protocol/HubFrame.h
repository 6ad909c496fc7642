#pragma once
#include "shared/protocol/Method.h"

#include <optional>

namespace Shared {

/// The header that opens a stream: the token of a `MatchingResponse`.
constexpr const char* RoomTokenHeader = "room-token-bin";

/// One message on a hub's stream, in either direction. Hub messages do not use the body cipher.
///
///     [method, arguments]                  an event
///     [message, method, arguments]         a call; the response has the same numbers, and the result
///     [message, status, detail, nil]       the response to a call that failed
///
/// The path of the stream is "IMultiLiveHub/Connect".
struct HubFrame {
    std::optional<int32_t> MessageId;   ///< the caller's number for the call
    int32_t MethodId = 0;               ///< `MethodInfo::Id`
    std::string Body = PackArguments(); ///< packed arguments or result

    std::optional<int32_t> StatusCode; ///< of a call that failed; it has no method and no body
    std::string Detail;

    /// `HubFrame::Event(&IMultiLiveHubReceiver::OnLeave, userId)`
    template <class I, class... Args>
    static HubFrame Event(const Method<void(Args...)> I::* event, const std::type_identity_t<Args>&... arguments) {
        return {.MethodId = (I().*event).Info.Id(), .Body = PackArguments<Args...>(arguments...)};
    }

    std::string ToMessage() const;
    /// Throws a `WireError` for an unknown frame.
    static HubFrame FromMessage(std::string_view message);
};

} // namespace Shared
