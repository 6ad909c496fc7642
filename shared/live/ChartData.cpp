/*
 * Prepares a chart for play: it checks and links the notes after reading, fills in missing common
 * data, picks the notes of a section and simplifies the chart for the simple mode.
 * OnAfterDeserialize has to run first, since the other steps on notes follow the links that it
 * sets. The lists hold shared notes, so a change to a note shows in each list that contains it.
 */
#include "shared/live/ChartData.h"

#include "engine/core/Format.h"
#include "engine/wire/WireError.h"
#include "shared/masters/MusicMixMaster.h"

#include <algorithm>

namespace Shared {
namespace {

constexpr int LaneCount = 7;
/// Two scratches of one disc that are closer are too quick for the simple mode.
constexpr float QuickScratch = 0.09999f;

// This ends only because OnAfterDeserialize has rejected cycles.
const NoteData* FirstOfChain(const NoteData& note) {
    const NoteData* first = &note;
    while (first->Prev())
        first = first->Prev();
    return first;
}

// Each node of a chain gets the same answer, so a chain is never split.
bool IsWholeChainIn(const MusicMixMaster& section, const NoteData& note) {
    for (const NoteData* node = FirstOfChain(note); node; node = node->Next())
        if (!section.InRange(node->Time))
            return false;
    return true;
}

bool IsIn(const MusicMixMaster& section, const NoteData& note) {
    if (!section.InRange(note.Time))
        return false;
    // The test relies on the order of NoteType: all long and held types must stay between these
    // two.
    if (note.Type >= NoteType::StopStart && note.Type <= NoteType::LongEnd)
        return IsWholeChainIn(section, note);
    if (note.Type != NoteType::Slide || note.Direction)
        return true;
    // With nodes at 9, 10 and 11 s and a section that ends at 10.5, the first two stay. With nodes
    // at 10 and 11 only, the first would be alone and is dropped.
    return (note.Prev() && section.InRange(note.Prev()->Time)) || (note.Next() && section.InRange(note.Next()->Time));
}

/// Sets the notes' ids to their indices, and updates their links accordingly.
void Renumber(const NoteList& notes) {
    // All ids must be new before the second loop copies them into NextId.
    for (size_t i = 0; i < notes.size(); ++i)
        notes[i]->Id = int(i);
    for (auto& note : notes)
        note->NextId = note->Next() ? note->Next()->Id : 0;
}

/// Turns each run of quick scratches into one held disc and drops the scratches within.
void JoinQuickScratches(NoteList& notes, NoteType type) {
    NoteList scratches;
    std::ranges::copy_if(notes, std::back_inserter(scratches), [&](auto& note) { return note->Type == type; });
    std::ranges::stable_sort(scratches, {}, &NoteData::Time);
    for (auto first = scratches.begin(); first != scratches.end();) {
        auto last = first;
        // The gap is measured between neighbours, so a run may last longer than the limit. Of
        // scratches at 1.00, 1.08, 1.16 and 1.50, the first three form a run: 1.00 starts the
        // hold, 1.16 ends it and 1.08 is dropped.
        while (last + 1 != scratches.end() && last[1]->Time - last[0]->Time < QuickScratch)
            ++last;
        if (last != first) {
            (*first)->Type = NoteType::StopStart;
            (*last)->Type = NoteType::StopEnd;
            (*first)->SetNext(last->get());
            // The search stops before `last`, so both ends stay; for a run of two nothing is
            // removed.
            std::erase_if(notes, [&](auto& note) { return std::find(first + 1, last, note) != last; });
        }
        first = last + 1;
    }
}

/// Reduces each slide to a tap at its start and its flicks.
void OpenSlides(NoteList& notes) {
    auto isPlainSlide = [](auto& note) { return note->Type == NoteType::Slide && !note->Direction; };
    // This needs the links intact: if they were cut first, inner nodes could pass for starts and
    // become taps too.
    for (auto& note : notes)
        if (isPlainSlide(note) && !note->Prev())
            note->Type = NoteType::Tap1;
    // Links go before the nodes do, so that no note points to a removed one. Flicks are still of
    // type Slide and get unlinked as well.
    for (auto& note : notes)
        if (note->Next() && note->Next()->Type == NoteType::Slide)
            note->SetNext(nullptr);
    std::erase_if(notes, isPlainSlide);
}

} // namespace

void ChartData::OnAfterDeserialize() {
    int count = int(NoteDataList.size());
    for (int i = 0; i < count; ++i) {
        auto& note = NoteDataList[size_t(i)];
        if (!note || note->LaneId < 0 || note->LaneId >= LaneCount)
            throw WireError(Format("has no lane for note {0}", i));
        note->Id = i;
    }
    int unreached = count;
    for (auto& note : NoteDataList) {
        // 0 means no link, so the first note can never be the target of one.
        if (note->NextId == 0)
            continue;
        if (note->NextId < 0 || note->NextId >= count)
            throw WireError(Format("links note {0} to note {1}, which does not exist", note->Id, note->NextId));
        NoteData& next = *NoteDataList[size_t(note->NextId)];
        if (next.Prev())
            throw WireError(Format("links notes {0} and {1} to the same one", next.Prev()->Id, note->Id));
        note->SetNext(&next);
    }
    // Each note has at most one predecessor, so whatever no chain start reaches lies in a cycle.
    // Of five notes with the links 1 to 2, 3 to 4 and 4 to 3, the starts 0 and 1 reach three; two
    // remain and it throws.
    for (auto& note : NoteDataList)
        if (!note->Prev())
            for (const NoteData* node = note.get(); node; node = node->Next())
                --unreached;
    if (unreached > 0)
        throw WireError("links notes in a cycle");
}

void ChartData::FillEmptyCommonData(float songSeconds) {
    ChartCommonData& data = CommonData;
    if (data.AudienceData.empty())
        data.AudienceData = {{BarLineList.empty() ? 0 : BarLineList.front(), 0}};
    // FeverTime comes first because the values below derive from it. A song of 100 s gets the
    // fever at 70, its preparation at 60 and triggers at 70 and 90.
    if (data.FeverTime == 0)
        data.FeverTime = songSeconds * 0.7f;
    if (data.FeverPrepareTime == 0)
        data.FeverPrepareTime = data.FeverTime - 10;
    if (data.ClubItemTriggers.empty())
        data.ClubItemTriggers = {data.FeverTime, data.FeverTime + 20};
}

NoteList ChartData::GetSectionNotes(const MusicMixMaster& section) const {
    // A full section from 0 skips the range test, so notes after its end time are kept too.
    if (section.Section == ChartSectionType::Full && section.StartTime == 0)
        return NoteDataList;
    NoteList notes;
    // The notes keep their ids and links of the whole chart, so the link of a cut slide can lead
    // out of the section.
    std::ranges::copy_if(NoteDataList, std::back_inserter(notes), [&](auto& note) { return IsIn(section, *note); });
    return notes;
}

void ChartData::ToNormalChart() {
    JoinQuickScratches(NoteDataList, NoteType::ScratchLeft);
    JoinQuickScratches(NoteDataList, NoteType::ScratchRight);
    OpenSlides(NoteDataList);
    // Renumbering comes last, since the steps above remove notes and shift the indices.
    Renumber(NoteDataList);
}

} // namespace Shared
