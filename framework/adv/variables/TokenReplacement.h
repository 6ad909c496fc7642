#pragma once
#include "framework/Namespace.h"

#include <optional>
#include <string>
#include <string_view>

namespace Zarodor::ADV {

/// Replaces each token between two marks in one pass from left to right, so replacements are never read as tokens.
/// `replace` receives the key between the marks and returns none to leave the token as it is.
template <class F>
std::string ReplaceTokens(std::string_view text, std::string_view startMark, std::string_view endMark, F replace) {
    std::string result;
    for (size_t start; (start = text.find(startMark)) != text.npos;) {
        const size_t keyStart = start + startMark.size(), keyEnd = text.find(endMark, keyStart);
        if (keyEnd == text.npos)
            break;
        const size_t end = keyEnd + endMark.size();
        if (const std::optional<std::string> value = replace(std::string(text.substr(keyStart, keyEnd - keyStart))))
            result.append(text.substr(0, start)).append(*value);
        else
            result.append(text.substr(0, end));
        text.remove_prefix(end);
    }
    return result.append(text);
}

} // namespace Zarodor::ADV
