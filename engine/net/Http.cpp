/*
 * Orders header names without regard to case and looks up a response's headers by that order.
 */
#include "engine/net/Http.h"

#include <strings.h>

namespace engine {

bool IgnoreCase::operator()(std::string_view a, std::string_view b) const {
    int order = strncasecmp(a.data(), b.data(), std::min(a.size(), b.size()));
    // When the common part is equal, the shorter name comes first.
    return order != 0 ? order < 0 : a.size() < b.size();
}

std::string_view HttpResponse::Header(std::string_view name) const {
    auto header = headers.find(name);
    return header == headers.end() ? std::string_view() : header->second;
}

} // namespace engine
