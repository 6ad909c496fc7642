#pragma once
#include "shared/live/Enums.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

/// Which part of a song is played in a medley. By song and section. Times are in seconds of the song.
struct MusicMixMaster : MasterBase<std::tuple<int, ChartSectionType>, MusicMixMaster> {
    int MusicId = 0;
    ChartSectionType Section = ChartSectionType::Full;
    float StartTime = 0;
    float StartTimeBpm = 0;
    float EndTime = 0;
    float EndTimeBpm = 0;
    bool EnableLongMixStart = false;
    bool EnableLongMixEnd = false;

    /// Both ends lie an eighth of a beat early, so that a note on one is in one section only.
    bool InRange(float time) const;

    FIELDS(MusicId, Section, StartTime, StartTimeBpm, EndTime, EndTimeBpm, EnableLongMixStart, EnableLongMixEnd)
};

} // namespace Shared
