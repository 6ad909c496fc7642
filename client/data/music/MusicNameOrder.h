#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"

namespace Zav {

/// The places of all songs in the order of how their names are read.
class MusicNameOrder {
  public:
    /// Prepares them beside the game; nothing to do when they are known, unless forced.
    static Task<> SortAndAssignStaticAsync(bool isForce = false);

    /// From 0 on. When the table of songs was read again meanwhile, they are found at once.
    static int NameIndex(int musicId);
};

} // namespace Zav
