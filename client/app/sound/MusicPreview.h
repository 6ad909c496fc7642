#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "framework/sound/BGMPlayer.h"
#include "shared/masters/MusicMaster.h"

namespace Zav {

/// Plays a song's preview section in place of the screen's music. Does nothing when the song is not available or the
/// token is already cancelled.
Task<> PlayPreviewAsync(MusicMaster::Row music, CancellationToken token = {});

/// Forgets which song's preview was played last, unless it still plays. Call it before a sample replaces the music.
void ForgetEndedPreview();

/// Gives back the music that a sample has replaced. If it had stopped, there is silence, but `Replay` continues that
/// music and not the sample.
void EndSample(const Zarodor::Sound::BGMPlayer::CueInfo& before, bool wasPlaying);

} // namespace Zav
