#pragma once
#include "engine/core/Error.h"
#include "framework/Namespace.h"

namespace Zarodor {

/// A table or a list was asked for a key that it must have and has not.
class KeyNotFoundException : public Error {
  public:
    using Error::Error;
};

} // namespace Zarodor
