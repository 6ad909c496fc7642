#pragma once
#include <string_view>

namespace engine {

// Helpers for parsing lists that a macro has stringified.

inline std::string_view Trimmed(std::string_view text) {
    auto first = text.find_first_not_of(" \t\n");
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(" \t\n") - first + 1);
}

/// Cuts the first item off a list: up to the next comma outside brackets and quotes.
inline std::string_view CutItem(std::string_view& list) {
    int depth = 0;
    bool quoted = false;
    size_t end = 0;
    for (; end < list.size(); ++end) {
        char c = list[end];
        if (c == '"' && (end == 0 || list[end - 1] != '\\'))
            quoted = !quoted;
        if (quoted)
            continue;
        if (c == '(' || c == '<' || c == '{')
            ++depth;
        else if (c == ')' || c == '>' || c == '}')
            --depth;
        else if (c == ',' && depth == 0)
            break;
    }
    std::string_view item = list.substr(0, end);
    list.remove_prefix(end < list.size() ? end + 1 : end);
    return Trimmed(item);
}

} // namespace engine
