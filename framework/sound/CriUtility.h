#pragma once
#include "engine/sound/CuePlayer.h"
#include "framework/Namespace.h"

#include <memory>
#include <string>

namespace Zarodor::Sound {

/// Finds cue sheets by name and registers them on first use.
struct CriUtility {
    /// Returns the downloaded sheet of this name, or else the built-in one; null when neither loads. The key (0 for
    /// none) is only used if this call loads the sheet.
    static std::shared_ptr<const CueSheet> GetOrAddAcb(const std::string& cueSheetName, uint64_t encryptKey);

    static Task<> WaitFinishedAsync(Playback playback, CancellationToken cancellationToken = {}) {
        return playback.End(std::move(cancellationToken));
    }
    static bool IsFinished(const Playback& playback) { return playback.Status() == PlaybackStatus::Removed; }
};

} // namespace Zarodor::Sound
