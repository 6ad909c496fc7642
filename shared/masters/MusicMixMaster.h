#pragma once
#include "shared/live/Enums.h"
#include "shared/masters/MasterBase.h"

namespace Shared {

struct MusicMaster;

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

    std::shared_ptr<const MusicMaster> Music() const;

    /// How long a song fades in that nothing comes before: two silent seconds and four beats, if it has them.
    float FadeLength() const { return std::min(StartTime, 2 + BeatsBefore(StartTimeBpm, 4)); }
    float FadeStartTime() const { return StartTime - FadeLength(); }
    /// Where it begins to be heard.
    float FadeInTime() const { return std::max(FadeStartTime(), StartTime - BeatsBefore(StartTimeBpm, 4)); }
    float EndDiffTimeByBeats(float beats) const { return BeatsBefore(EndTimeBpm, beats); }

    /// Both ends lie an eighth of a beat early, so that a note on one is in one section only.
    bool InRange(float time) const;

    FIELDS(MusicId, Section, StartTime, StartTimeBpm, EndTime, EndTimeBpm, EnableLongMixStart, EnableLongMixEnd)

  private:
    static float BeatsBefore(float bpm, float beats) { return bpm > 0 ? 60 / bpm * beats : 0; }
};

} // namespace Shared
