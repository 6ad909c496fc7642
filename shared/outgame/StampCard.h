#pragma once
#include "engine/core/Fields.h"
#include "shared/Namespace.h"

namespace Shared {

/// How far a stamp card is filled.
struct StampCardProgressData {
    int Id = 0;
    int Sequence = 0;  ///< of the last stamp
    int LeftCount = 0; ///< stamps that can still be had today

    FIELDS(Id, Sequence, LeftCount)
};

} // namespace Shared
