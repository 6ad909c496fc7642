#pragma once
#include "engine/core/Fields.h"
#include "shared/Namespace.h"

namespace Shared {

/// A level with all the experience that led to it.
struct Level {
    int Value = 0;
    int Exp = 0;

    FIELDS(Value, Exp)
};

} // namespace Shared
