#pragma once
#include "shared/Namespace.h"

namespace Shared {

struct LiveConsts {
    /// How long a set of the DJ simulator must last to be rewarded.
    static constexpr double DJSimulatorMinimumSeconds = 120.0;
};

} // namespace Shared
