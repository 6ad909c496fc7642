#pragma once
#include "engine/core/Enum.h"
#include "shared/Namespace.h"

namespace Shared {

/// Whose volume a sound follows. Players set them one by one, and the sheets say which a cue belongs to.
ENUM(SoundVolumeCategory, SystemBgm, SystemSoundEffect, SystemVoice, InGameBgm, InGameSoundEffect, InGameVoice,
     AdventureBgm, AdventureSoundEffect, AdventureVoice)

} // namespace Shared
