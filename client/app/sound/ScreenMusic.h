#pragma once
#include "client/app/sound/SoundPlayer.h"

namespace Zav {

/// The cue sheet of a screen whose row may name one: the row's, or the usual music.
inline std::string GetMusicPath(const std::string& path) {
    return path.empty() ? std::string(SoundPlayer::BGMPrefix) + SoundPlayer::DefaultBGMFileName : path;
}

} // namespace Zav
