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

    RowOf<MusicMaster> Music() const;

    /// The fade-in of a song with no predecessor: two silent seconds and four beats, if the song has that much.
    float FadeLength() const { return std::min(StartTime, 2 + BeatsBefore(StartTimeBpm, 4)); }
    float FadeStartTime() const { return StartTime - FadeLength(); }
    /// The time at which it becomes audible.
    float FadeInTime() const { return std::max(FadeStartTime(), StartTime - BeatsBefore(StartTimeBpm, 4)); }
    float EndDiffTimeByBeats(float beats) const { return BeatsBefore(EndTimeBpm, beats); }

    /// Creates a row that covers a whole song of that length.
    static Row Create(const MusicMaster& music, float length);
    /// The sections that a medley plays of these songs. Some combinations have their own mix. Songs without a mix are
    /// left out.
    static std::vector<Row> CreateMixListWithHidden(std::span<const RowOf<MusicMaster>> musics);

    /// Both bounds are an eighth of a beat early, so that a note on a bound belongs to only one section.
    bool InRange(float time) const;

    FIELDS(MusicId, Section, StartTime, StartTimeBpm, EndTime, EndTimeBpm, EnableLongMixStart, EnableLongMixEnd)

  private:
    static float BeatsBefore(float bpm, float beats) { return bpm > 0 ? 60 / bpm * beats : 0; }
};

/// One song of a mix that only a certain combination of songs has. Keyed by mix and order.
struct MusicHiddenMixMaster : MasterBase<std::tuple<int, int>, MusicHiddenMixMaster> {
    int Id = 0;
    int Order = 0;
    int MusicId = 0;
    float StartTime = 0;
    float StartTimeBpm = 0;
    float EndTime = 0;
    float EndTimeBpm = 0;

    FIELDS(Id, Order, MusicId, StartTime, StartTimeBpm, EndTime, EndTimeBpm)
};

} // namespace Shared
