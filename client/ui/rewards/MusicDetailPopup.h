#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// The details of a song.
struct MusicDetailPopup {
    static Task<> ShowAsync(MusicMaster::Row /*music*/) { NotBuilt("the details of a song"); }
};

} // namespace Zav
