#pragma once
#include "engine/sound/CuePlayer.h"
#include "framework/Namespace.h"

#include <memory>
#include <string>

namespace Zarodor::Sound {

/// Finds cue sheets by name and registers them on first use.
struct CriUtility {
    /// The sheet of this name: a downloaded one, or else the one that comes with the program. Null when neither can be
    /// loaded. The key, 0 for none, counts only when the sheet is loaded now.
    static std::shared_ptr<const CueSheet> GetOrAddAcb(const std::string& cueSheetName, uint64_t encryptKey);

    static Task<> WaitFinishedAsync(Playback playback, CancellationToken cancellationToken = {}) {
        return playback.End(std::move(cancellationToken));
    }
    static bool IsFinished(const Playback& playback) { return playback.Status() == PlaybackStatus::Removed; }
};

} // namespace Zarodor::Sound
