/*
 * Builds the message for a failed table lookup, writing a simple key as it is and a tuple as a
 * list in parentheses.
 */
#pragma once
#include "engine/core/Error.h"
#include "engine/core/Format.h"
#include "framework/Namespace.h"

#include <tuple>

namespace Zarodor {

/// Thrown when a table lacks a key: "Type: CardMaster Key: 5".
class KeyNotFoundException : public Error {
  public:
    template <class T>
    KeyNotFoundException(std::string_view type, const T& key)
        : Error(Format("Type: {0} Key: {1}", type, KeyText(key))) {}

  private:
    template <class T> static std::string KeyText(const T& key) { return ToString(key); }
    // More specialized than the overload above, so tuples are resolved to this one. A key of 3 and
    // 7 becomes "(3, 7)".
    template <class... T> static std::string KeyText(const std::tuple<T...>& key) {
        return std::apply([](const auto&... part) { return "(" + Join(std::array{ToString(part)...}, ", ") + ")"; },
                          key);
    }
};

} // namespace Zarodor
