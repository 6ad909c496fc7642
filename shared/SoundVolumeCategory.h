#pragma once
#include "engine/core/Enum.h"
#include "shared/Namespace.h"

namespace Shared {

/// The volume categories. Players set each one separately, and cue sheets assign cues to them.
ENUM(SoundVolumeCategory, SystemBgm, SystemSoundEffect, SystemVoice, InGameBgm, InGameSoundEffect, InGameVoice,
     AdventureBgm, AdventureSoundEffect, AdventureVoice)

} // namespace Shared
