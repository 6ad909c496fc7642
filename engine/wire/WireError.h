#pragma once
#include "engine/core/Error.h"

namespace engine {

/// Data that is damaged or does not match the target type. The message names the position.
class WireError : public Error {
    using Error::Error;
};

/// The nesting limit, which prevents stack overflows.
constexpr int MaxWireDepth = 64;

} // namespace engine
