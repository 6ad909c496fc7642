#pragma once
#include "engine/core/Error.h"
#include "localserver/Namespace.h"
#include "shared/player/Enums.h"

namespace LocalServer {

/// Ends a call with a status for the caller. All that the call had changed is taken back.
class Refusal : public Error {
  public:
    Refusal(int code, const std::string& detail) : Error(detail), _code(code) {}
    explicit Refusal(ApiStatusCode code) : Refusal(int(code), ToText(code)) {}

    int Code() const { return _code; }

  private:
    int _code;
};

} // namespace LocalServer
