#pragma once
#include "engine/core/Error.h"

namespace engine {

/// Data that is damaged, or that does not fit what it is read into. The text names the place.
class WireError : public Error {
    using Error::Error;
};

/// How deep data may be nested, so that nobody can exhaust the stack with it.
constexpr int MaxWireDepth = 64;

} // namespace engine
