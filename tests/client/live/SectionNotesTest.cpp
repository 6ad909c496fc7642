/*
 * Checks how the notes of one section move to other lanes, how flicks are turned to suit their new
 * place, and how sections join into one live. A test adds notes, keeps references to them, sets
 * the arrangement and calls Arrange. That changes the notes in place, so the references show the
 * result.
 */
#include "client/live/notes/SectionNotes.h"

#include <gmock/gmock.h>

using namespace Zav;
using testing::ElementsAre;
using enum Shared::NoteType;

namespace {

/// Notes of one section, half a second apart, and what becomes of them.
class SectionNotesTest : public testing::Test {
  protected:
    // The reference outlives growth of the list, which holds shared pointers, but not clearing it.
    // The time is taken before the push: the first note is at 1, the second at 1.5, the third at
    // 2.
    NoteData& Add(NoteType type, int lane, int direction = 0) {
        auto note = std::make_shared<NoteData>();
        note->Type = type;
        note->LaneId = lane;
        note->Direction = direction;
        note->Time = 1 + float(notes.size()) * 0.5f;
        notes.push_back(note);
        return *note;
    }
    void Arrange() { GenerateSectionNoteDataList(notes, {}, arrangement); }

    NoteList notes;
    NoteArrangement arrangement;
    /// Lane 1 goes to 3, 2 to 5, and so on.
    static constexpr NoteArrangement::LaneOrder Shuffled = {0, 3, 5, 2, 4, 1, 6};
};

} // namespace

TEST_F(SectionNotesTest, Mirrors) {
    const NoteData &tap = Add(Tap1, 2), &scratch = Add(ScratchLeft, 0), &flick = Add(Slide, 1, 2);
    arrangement.IsMirrored = true;
    Arrange();
    EXPECT_EQ(tap.LaneId, 4);
    EXPECT_EQ(scratch.Type, ScratchRight);
    EXPECT_EQ(scratch.LaneId, 6);
    EXPECT_EQ(flick.LaneId, 5);
    EXPECT_EQ(flick.Direction, -2);
}

TEST_F(SectionNotesTest, ShufflesTheLanesForTapsOnly) {
    const NoteData &tap = Add(Tap1, 2), &scratch = Add(ScratchLeft, 0);
    arrangement = {.IsMirrored = true, .Lanes = Shuffled};
    Arrange();
    // Mirroring alone would give lane 4, and mirroring the shuffled lane 5 would give 1.
    EXPECT_EQ(tap.LaneId, 5) << "not mirrored as well";
    EXPECT_EQ(scratch.LaneId, 6);

    for (uint32_t seed = 0; seed < 20; ++seed) {
        auto lanes = NoteArrangement::ShuffleLanes(seed);
        EXPECT_EQ(lanes, NoteArrangement::ShuffleLanes(seed));
        EXPECT_EQ(lanes[0], 0);
        EXPECT_EQ(lanes[6], 6);
        // Sorting loses the positions, so the outer lanes are checked before it. Afterwards an
        // equal list proves that no lane is lost or doubled.
        std::ranges::sort(lanes);
        EXPECT_THAT(lanes, ElementsAre(0, 1, 2, 3, 4, 5, 6)) << seed;
    }
}

// A flick on lane 2 to the right, wherever the lane goes.
TEST_F(SectionNotesTest, TheLastFlickStaysOnTheLanes) {
    // New lane and expected direction: from 3 the flick goes to 4, from 5 back to 1, from 4 back
    // to 3, and from 1 on to 3.
    const std::pair<int, int> cases[] = {{3, 1}, {5, -4}, {4, -1}, {1, 2}};
    for (auto [newLane, direction] : cases) {
        notes.clear();
        const NoteData& flick = Add(Slide, 2, 1);
        arrangement.Lanes = NoteArrangement::LaneOrder{0, 1, newLane, 3, 4, 5, 6};
        Arrange();
        EXPECT_EQ(flick.LaneId, newLane);
        EXPECT_EQ(flick.Direction, direction) << newLane;
    }
}

TEST_F(SectionNotesTest, FlicksLeadToTheNextSlide) {
    NoteData& lone = Add(Slide, 1, 1);
    Add(Slide, 4);
    arrangement.Lanes = Shuffled;
    Arrange();
    EXPECT_EQ(lone.Direction, 4 - 3);

    notes.clear();
    NoteData &begin = Add(Slide, 1), &end = Add(Slide, 4, 1); // to the right, from 3 to 4 ...
    begin.SetNext(&end);
    Add(Slide, 2); // ... and the next is at 5
    Arrange();
    EXPECT_EQ(end.Direction, -1) << "it turns back";
}

TEST_F(SectionNotesTest, SimpleFlicksLeadToTheNextOneOrStayOnTheLanes) {
    const NoteData &first = Add(Slide, 1, 1), &last = Add(Slide, 2, 2); // now at 3 and 5
    arrangement = {.IsSimpleMode = true, .Lanes = Shuffled};
    Arrange();
    EXPECT_EQ(first.Direction, 2);
    // Two to the right of 5 would be 7, past the last lane, so the flick goes to 3 instead.
    EXPECT_EQ(last.Direction, -2);
}

TEST_F(SectionNotesTest, SectionsFollowOneAnother) {
    // The second song begins at 20, where the first one ends at 100, and its lead-in is half as fast.
    const SectionTime second{.StartTime = 20, .Correction = 80, .LeadInRate = 2};
    EXPECT_FLOAT_EQ(second.Convert(20), 100);
    EXPECT_FLOAT_EQ(second.Convert(25), 105);
    // The time is 0.1 before the start, which the rate stretches to 0.2, so 100 becomes 99.8.
    EXPECT_FLOAT_EQ(second.Convert(19.9f), 99.8f);

    NoteList live;
    NoteData &first = Add(Tap1, 3), &start = Add(Slide, 1), &cut = Add(Slide, 2);
    start.SetNext(&cut);
    // This copy keeps the note alive after pop_back, while start is still linked to it.
    const auto outside = notes.back();
    notes.pop_back();
    Arrange();
    AppendSection(live, notes);
    AppendSection(live, {outside});
    EXPECT_EQ(first.Id, 0);
    EXPECT_EQ(start.Id, 1);
    EXPECT_EQ(outside->Id, 2);
    EXPECT_EQ(start.Next(), nullptr) << "its chain ends with the section";
    EXPECT_EQ(start.NextId, 0);
}
