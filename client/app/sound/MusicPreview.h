#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Plays the best-known part of a song in place of the screen's music. Nothing happens outside of its term, or when it
/// was cancelled before it could begin.
Task<> PlayPreviewAsync(MusicMaster::Row music, CancellationToken token = {});

} // namespace Zav
