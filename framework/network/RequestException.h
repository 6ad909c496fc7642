#pragma once
#include "engine/core/Task.h"
#include "framework/Namespace.h"

#include <functional>

namespace Zarodor::Network {

/// A failed exchange over HTTP.
class RequestException : public Error {
  public:
    RequestException(uint32_t code, const std::string& message) : Error(message), _code(code) {}

    /// The HTTP status, 0 when no response arrived, or a code of the request layer.
    uint32_t Code() const { return _code; }

  private:
    uint32_t _code;
};

/// Asked once per failed attempt: true to try the same request again.
using RetryConfirmErrorHandler = std::function<Task<bool>(RequestException error)>;

} // namespace Zarodor::Network
