#pragma once
#include "engine/core/Error.h"
#include "tools/pack/Namespace.h"

#include <charconv>
#include <string>

namespace Packing {

/// Parses the whole text as a number. Throws if that is impossible.
template <class T> T ReadNumber(std::string_view text) {
    T number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        throw Error("a number is expected instead of \"" + std::string(text) + "\"");
    return number;
}

} // namespace Packing
