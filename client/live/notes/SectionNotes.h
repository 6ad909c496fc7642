#pragma once
#include "client/live/play/Lane.h"
#include "shared/live/ChartData.h"

namespace Zav {

/// Where a part of a chart lies on the timeline of its live.
struct SectionTime {
    float StartTime = 0;  ///< in the song
    float Correction = 0; ///< the offset from song time to live time
    float LeadInRate = 1; ///< before its start, a later song follows the tempo of the one before

    float Convert(float time) const {
        return (time < StartTime ? StartTime - (StartTime - time) * LeadInRate : time) + Correction;
    }
};

/// The player's options that rearrange a chart's notes.
struct NoteArrangement {
    using LaneOrder = std::array<int, Lane::Count>; ///< the new lane of each

    bool IsMirrored = false;
    bool IsSimpleMode = false;
    std::optional<LaneOrder> Lanes; ///< none unless they are shuffled

    /// Each seed shuffles the five lanes in the middle in its own way.
    static LaneOrder ShuffleLanes(uint32_t seed);
};

/// Moves the notes of a section to the lanes and times at which they are played. Where lanes are shuffled, flicks are
/// turned to what comes after them.
void ArrangeNotes(NoteList& notes, const SectionTime& time, const NoteArrangement& arrangement);

/// Appends the notes of a section to those of the live: in their order, and numbered on. A chain ends where its next
/// note is not among them.
void AppendSection(NoteList& liveNotes, NoteList section);

} // namespace Zav
