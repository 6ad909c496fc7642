#pragma once
#include "engine/core/Error.h"
#include "localserver/Namespace.h"
#include "shared/player/Enums.h"

namespace LocalServer {

/// Ends a call with a status code for the client. The call's transaction is rolled back.
class Refusal : public Error {
  public:
    Refusal(int code, const std::string& detail) : Error(detail), _code(code) {}
    explicit Refusal(ApiStatusCode code) : Refusal(int(code), ToText(code)) {}

    int Code() const { return _code; }

  private:
    int _code;
};

/// Refuses the call unless the condition holds.
inline void Require(bool condition, ApiStatusCode code = ApiStatusCode::ConditionNotSatisfied) {
    if (!condition)
        throw Refusal(code);
}

} // namespace LocalServer
