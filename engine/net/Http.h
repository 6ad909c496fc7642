#pragma once
#include "engine/core/Error.h"

#include <map>
#include <string>
#include <string_view>

namespace engine {

struct IgnoreCase {
    using is_transparent = void;
    bool operator()(std::string_view a, std::string_view b) const;
};

/// Keyed by case-insensitive name.
using HttpHeaders = std::map<std::string, std::string, IgnoreCase>;

struct HttpRequest {
    std::string url;
    std::string method = "GET";
    HttpHeaders headers;
    std::string body;
    /// Seconds for the whole exchange; 0 for no limit.
    double timeout = 0;
};

struct HttpResponse {
    int status = 200;
    HttpHeaders headers;
    std::string body;

    /// The value of a header; empty when it is missing.
    std::string_view Header(std::string_view name) const;
};

/// A failed HTTP request.
class HttpError : public Error {
  public:
    HttpError(int status, const std::string& message) : Error(message), _status(status) {}

    /// The server's status (400 or above); 0 when no complete response arrived.
    int Status() const { return _status; }

  private:
    int _status;
};

} // namespace engine
