#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "engine/sound/CueSheet.h"
#include "shared/live/ChartData.h"
#include "shared/masters/ChartMaster.h"

namespace Zav {

/// A loaded chart with its song.
struct LiveChart : ChartData {
    std::string AcbName;
    std::shared_ptr<const CueSheet> Acb;

    /// In seconds.
    float SongLength() const;
    /// Unloads the song, unless a screen is playing it as its music.
    void Dispose() const;

    /// Downloads charts, which are not part of the initial download, unless they are on the device.
    static Task<> DownloadAsync(std::vector<int> chartIds);
    /// Throws when a file is missing or damaged.
    static Task<std::shared_ptr<LiveChart>> LoadAsync(ChartMaster::Row master);
};

} // namespace Zav
