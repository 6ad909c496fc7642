#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Plays a song's preview section in place of the screen's music. Does nothing when the song is not available or the
/// token is already cancelled.
Task<> PlayPreviewAsync(MusicMaster::Row music, CancellationToken token = {});

} // namespace Zav
