#pragma once
#include "client/live/play/Lane.h"
#include "shared/live/ChartData.h"

namespace Zav {

/// The position of a chart's section on the timeline of its live.
struct SectionTime {
    float StartTime = 0;  ///< in the song's time
    float Correction = 0; ///< the offset from song time to live time
    /// The scroll rate before the section's start, where a later song follows the previous song's tempo.
    float LeadInRate = 1;

    float Convert(float time) const {
        return (time < StartTime ? StartTime - (StartTime - time) * LeadInRate : time) + Correction;
    }
};

/// The player's options that rearrange a chart's notes.
struct NoteArrangement {
    using LaneOrder = std::array<int, Lane::Count>; ///< the new lane, by old lane

    bool IsMirrored = false;
    bool IsSimpleMode = false;
    std::optional<LaneOrder> Lanes; ///< empty unless the lanes are shuffled

    /// Returns a random order of the five middle lanes. The same seed yields the same order.
    static LaneOrder ShuffleLanes(uint32_t seed);
};

/// Moves the notes of a section to the lanes and times at which they are played. With shuffled lanes, flicks are turned
/// toward the note that follows them.
void GenerateSectionNoteDataList(NoteList& notes, const SectionTime& time, const NoteArrangement& arrangement);

/// Appends the notes of a section to those of the live, continuing their numbers. A chain ends where its next note is
/// not in the section.
void AppendSection(NoteList& liveNotes, NoteList section);

} // namespace Zav
