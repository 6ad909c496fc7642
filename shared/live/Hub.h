#pragma once
#include "shared/Arguments.h"

#include <cstdint>
#include <optional>

// A hub is a stream on which client and server call each other. What each side offers is an interface that it
// implements as it stands; the other side names a method by a pointer to it, from which everything else follows:
//
//     HubFrame frame{.MethodId = HubMethod<&IMultiLiveHubReceiver::OnLeave>::Id, .Body = PackArguments(userId)};
//     MultiLiveHubEvents::Invoke(receiver, frame.MethodId, frame.Body);

namespace Shared {

struct FNV1A32 {
    static constexpr int32_t GetHashCode(std::string_view bytes) {
        uint32_t hash = 2166136261;
        for (char byte : bytes)
            hash = (hash ^ uint8_t(byte)) * 16777619;
        return int32_t(hash);
    }
};

/// One message on the stream.
///
///     [method, arguments]             a call that wants no answer, an event
///     [message, method, arguments]    a call; the answer has the same numbers, and the result behind them
///     [message, status, text, nil]    the answer of a call that failed
struct HubFrame {
    std::optional<int32_t> MessageId; ///< the caller's number for the call
    int32_t MethodId = 0;
    std::string Body = PackArguments(); ///< packed arguments or result

    std::optional<int32_t> StatusCode; ///< of a call that failed; it has no method and no body
    std::string Detail;

    std::string ToMessage() const;
    /// Raises a `WireError` when it is none of these.
    static HubFrame FromMessage(std::string_view message);
};

/// What is known of a method from a pointer to it.
template <auto Method> struct HubMethod {
  private:
    template <class I, class R, class... Args> struct Signature {
        using Interface = I;
        using Result = R;
        using Arguments = std::tuple<Args...>;
    };
    template <class I, class R, class... Args> static Signature<I, R, Args...> Describe(R (I::*)(Args...));

    static constexpr std::string_view FindName() {
        std::string_view text = __PRETTY_FUNCTION__; // "... [Method = &Shared::IMultiLiveHub::PingAsync]"
        text.remove_suffix(1);
        return text.substr(text.rfind(':') + 1);
    }

  public:
    using Interface = typename decltype(Describe(Method))::Interface;
    using Result = typename decltype(Describe(Method))::Result;
    using Arguments = typename decltype(Describe(Method))::Arguments;

    static constexpr std::string_view Name = FindName();
    static constexpr int32_t Id = FNV1A32::GetHashCode(Name);

    /// Calls it with packed arguments and gives the packed result.
    static std::string Invoke(Interface& target, std::string_view arguments) {
        auto call = [&](auto&&... argument) { return (target.*Method)(std::move(argument)...); };
        if constexpr (std::is_void_v<Result>) {
            std::apply(call, UnpackArguments<Arguments>(arguments));
            return PackArguments();
        } else
            return PackArguments(std::apply(call, UnpackArguments<Arguments>(arguments)));
    }
};

/// All methods of an interface.
template <auto... Methods> struct HubMethods {
    /// Empty for an unknown method.
    static constexpr std::string_view FindName(int32_t id) {
        std::string_view name;
        ((id == HubMethod<Methods>::Id ? void(name = HubMethod<Methods>::Name) : void()), ...);
        return name;
    }

    /// Calls the method and gives its packed result; none when the interface has no such method.
    template <class Interface>
    static std::optional<std::string> Invoke(Interface& target, int32_t id, std::string_view arguments) {
        std::optional<std::string> result;
        ((id == HubMethod<Methods>::Id ? void(result = HubMethod<Methods>::Invoke(target, arguments)) : void()), ...);
        return result;
    }
};

} // namespace Shared
