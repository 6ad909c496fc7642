#pragma once
#include "shared/live/NoteData.h"

namespace Shared {

struct MusicMixMaster;

/// The data that all charts of a song share, stored in a separate file. All times are in seconds of the song.
struct ChartCommonData {
    std::vector<float> SDRhythmTimes; ///< when the characters on the stage move
    std::vector<float> SkillTimes;
    /// The motions of the audience over time: the last digit is the colour, the rest the motion.
    std::vector<std::pair<float, int>> AudienceData;
    float FeverPrepareTime = 0;
    float FeverTime = 0;
    std::vector<float> ClubItemTriggers;

    FIELDS(SDRhythmTimes, SkillTimes, AudienceData, FeverPrepareTime, FeverTime, ClubItemTriggers)
};

/// A chart as it is played. Its file holds the three lists; `CommonData` is loaded beside them.
///
/// Reading a chart numbers and links its notes. It throws on a link to a missing or already linked note, and on a
/// cycle.
struct ChartData {
    ChartCommonData CommonData;
    /// Changes of the scrolling speed: time, speed, and the discs that follow it (1 the left, 2 the right one).
    std::vector<std::tuple<float, float, int>> SoflanDataList;
    std::vector<float> BarLineList;
    NoteList NoteDataList;

    /// Generates the data that the song's file lacks.
    void FillEmptyCommonData(float songSeconds);

    /// The notes of a section. Long notes and held discs belong to it as a whole or not at all; a slide may be cut, but
    /// no node without a flick stays alone.
    NoteList GetSectionNotes(const MusicMixMaster& section) const;

    /// Makes it the chart of the simple mode: quick scratches become one held disc, and of a slide remain a tap at its
    /// start and its flicks.
    void ToNormalChart();

    FIELDS(SoflanDataList, BarLineList, NoteDataList)
    void OnAfterDeserialize();
};

} // namespace Shared
