#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"

namespace Zav {

/// Each song's rank when sorted by the reading of its name.
class MusicNameOrder {
  public:
    /// Sorts on a worker thread. Does nothing when the order is up to date.
    static Task<> SortAndAssignStaticAsync();

    /// Counted from 0. If the song table was reloaded meanwhile, it sorts synchronously.
    static int NameIndex(int musicId);
};

} // namespace Zav
