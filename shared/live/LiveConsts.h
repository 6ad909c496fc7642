#pragma once
#include "shared/Namespace.h"

namespace Shared {

struct LiveConsts {
    /// The songs of a medley or set list.
    static constexpr int MedleyMusicCount = 4;
    /// How long a set of the DJ simulator must last to be rewarded.
    static constexpr double DJSimulatorMinimumSeconds = 120.0;
};

} // namespace Shared
