#pragma once
#include "engine/wire/MessagePack.h"
#include "shared/Namespace.h"

#include <tuple>

namespace Shared {

/// Serializes a call's arguments: nil for none, a single one as it is, several as an array. Results use the same form,
/// with nothing for `void`.
template <class... Args> std::string PackArguments(const Args&... arguments) {
    if constexpr (sizeof...(Args) == 0)
        return "\xc0";
    else if constexpr (sizeof...(Args) == 1)
        return ToMessagePack(arguments...);
    else
        return ToMessagePack(std::tuple<Args...>(arguments...));
}

/// Throws a `WireError` when the arguments do not match the tuple's types. Missing ones keep their defaults.
template <class Tuple> Tuple UnpackArguments(std::string_view message) {
    if constexpr (std::tuple_size_v<Tuple> == 0)
        return {};
    else if constexpr (std::tuple_size_v<Tuple> == 1)
        return {FromMessagePack<std::tuple_element_t<0, Tuple>>(message)};
    else
        return FromMessagePack<Tuple>(message);
}

} // namespace Shared
