/*
 * Checks that a chart is read, cut to a section, simplified and filled in correctly. The charts
 * that ChartOf makes go through MessagePack first, because reading is what checks the NextId
 * numbers and turns them into the links that Next and Prev follow. Describe then puts notes into
 * short texts, so that a whole list can be compared together with its links. Notes are numbered by
 * their position in the list, from 0.
 */
#include "shared/live/ChartData.h"

#include "engine/storage/Files.h"
#include "engine/wire/Json.h"
#include "engine/wire/MessagePack.h"
#include "shared/masters/MusicMixMaster.h"

#include <gmock/gmock.h>

using namespace Shared;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// The chart of a whole song, with notes of every type.
std::string RealChart() { return ReadFile("tests/shared/saltwater-signal.json"); }

struct Node {
    NoteType type;
    int lane;
    float time;
    int nextId = 0;
    int direction = 0;
};

// Only numbers are set on the notes here; the links come from the trip through MessagePack at the
// end. A nextId of 0 means no link, so note 0 cannot be the target of one.
ChartData ChartOf(std::initializer_list<Node> nodes) {
    ChartData chart;
    for (auto& node : nodes) {
        auto note = chart.NoteDataList.emplace_back(std::make_shared<NoteData>());
        note->Type = node.type, note->LaneId = node.lane, note->Time = node.time;
        note->NextId = node.nextId, note->Direction = node.direction;
    }
    return FromMessagePack<ChartData>(ToMessagePack(chart));
}

/// "StopStart>3" for a note that is linked to note 3.
std::vector<std::string> Describe(const NoteList& notes) {
    std::vector<std::string> texts;
    for (auto& note : notes)
        texts.push_back(ToText(note->Type) + (note->Next() ? ">" + std::to_string(note->Next()->Id) : ""));
    return texts;
}

TEST(ChartDataTest, ReadsTheChartOfASong) {
    auto chart = FromJson<ChartData>(RealChart());
    ASSERT_EQ(chart.NoteDataList.size(), 426u);
    EXPECT_EQ(chart.BarLineList.size(), 52u);
    EXPECT_EQ(chart.SoflanDataList.size(), 10u);
    for (auto& note : chart.NoteDataList)
        if (note->Type == NoteType::LongStart) {
            // Walks the chain to its last note. A cycle would keep this loop from ending.
            const NoteData* end = note.get();
            while (end->Next())
                end = end->Next();
            EXPECT_EQ(end->Type, NoteType::LongEnd) << "of the long note at " << note->Time;
        }
    // The file that players download holds the same.
    auto downloaded = FromMessagePack<ChartData>(ToMessagePack(chart));
    EXPECT_EQ(ToJson(downloaded), ToJson(chart));
    // The two charts own different notes, so links are compared by the number of their target and
    // not by pointer.
    EXPECT_EQ(Describe(downloaded.NoteDataList), Describe(chart.NoteDataList));
}

// With four notes, 4 and -1 lead out of the list. {0, 2, 3, 1} makes the ring 1, 2, 3, 1, and {0,
// 1, 0, 0} links note 1 to itself.
TEST(ChartDataTest, RefusesLinksThatLeadNowhere) {
    struct Case {
        std::vector<int> nextIds;
        const char* error;
    } cases[] = {
        {{1, 4, 0, 0}, "note 1 to note 4"},
        {{0, -1, 0, 0}, "note 1 to note -1"},
        {{2, 2, 0, 0}, "notes 0 and 1 to the same one"},
        {{0, 2, 3, 1}, "cycle"},
        {{0, 1, 0, 0}, "cycle"},
    };
    for (auto& [nextIds, error] : cases) {
        ChartData chart;
        for (int nextId : nextIds)
            chart.NoteDataList.emplace_back(std::make_shared<NoteData>())->NextId = nextId;
        try {
            FromMessagePack<ChartData>(ToMessagePack(chart));
            // Reached when reading threw nothing, which would otherwise pass unnoticed.
            ADD_FAILURE() << "taken in spite of: " << error;
        } catch (const WireError& problem) {
            EXPECT_THAT(problem.what(), HasSubstr(error));
        }
    }
}

TEST(ChartDataTest, CutsASectionWithoutHalfChains) {
    auto chart = ChartOf({
        {NoteType::LongStart, 1, 0.9f, 2},
        {NoteType::Tap1, 2, 1.01f},
        {NoteType::LongEnd, 1, 1.2f},
        {NoteType::Slide, 3, 1.3f, 4},
        {NoteType::Slide, 4, 1.4f},
        {NoteType::StopStart, 0, 1.5f, 6},
        {NoteType::StopEnd, 0, 1.6f},
        {NoteType::Slide, 3, 1.9f, 9},
        {NoteType::Slide, 3, 2.0f, 0, 1},
        {NoteType::Slide, 4, 2.05f},
    });
    MusicMixMaster mix;
    mix.Section = ChartSectionType::Middle;
    mix.StartTime = 1.1f, mix.EndTime = 2.11f;
    mix.StartTimeBpm = mix.EndTimeBpm = 75; // both ends lie 0.1 s earlier
    auto section = chart.GetSectionNotes(mix);
    std::vector<int> ids;
    std::ranges::transform(section, std::back_inserter(ids), [](auto& note) { return note->Id; });
    // The shifted section runs from 1.0 to 2.01, which lets in note 1 at 1.01 and keeps out note 9
    // at 2.05. Note 2 goes because its start at 0.9 lies outside, and note 7 because its chain
    // leads on to note 9.
    EXPECT_THAT(ids, ElementsAre(1, 3, 4, 5, 6, 8));
}

TEST(ChartDataTest, SimplifiesWhatIsTooQuick) {
    auto chart = ChartOf({
        {NoteType::ScratchLeft, 0, 1.00f},
        {NoteType::ScratchRight, 6, 1.05f},
        {NoteType::ScratchLeft, 0, 1.08f},
        {NoteType::ScratchLeft, 0, 1.16f},
        {NoteType::ScratchLeft, 0, 1.27f},
        {NoteType::Slide, 2, 2.0f, 6},
        {NoteType::Slide, 3, 2.1f, 7},
        {NoteType::Slide, 4, 2.2f, 0, 1},
    });
    chart.ToNormalChart();
    // The left scratches at 1.00, 1.08 and 1.16 become one linked pair, although a scratch on
    // another lane lies between them. The one at 1.27 comes 0.11 s later and stays. The chain of
    // three slides ends up as a tap and a slide without a link.
    EXPECT_THAT(Describe(chart.NoteDataList),
                ElementsAre("StopStart>2", "ScratchRight", "StopEnd", "ScratchLeft", "Tap1", "Slide"));

    auto song = FromJson<ChartData>(RealChart());
    song.ToNormalChart();
    EXPECT_LT(song.NoteDataList.size(), 426u);
    // Reading links the notes by position, so equal texts show that the numbers still fit after
    // notes were removed.
    EXPECT_EQ(Describe(FromMessagePack<ChartData>(ToMessagePack(song)).NoteDataList), Describe(song.NoteDataList));
}

TEST(ChartDataTest, LeavesNoLinkToANoteThatIsGone) {
    auto chart = ChartOf({{NoteType::LongStart, 1, 1, 1}, {NoteType::LongMiddle, 1, 2, 2}, {NoteType::LongEnd, 1, 3}});
    auto copies = NoteDataExtensions::Copy(chart.NoteDataList);
    EXPECT_THAT(Describe(copies), ElementsAre("LongStart>1", "LongMiddle>2", "LongEnd"));
    // Destroys the middle note. Its neighbours must then give null instead of a dangling pointer,
    // while the copies keep links among themselves.
    chart.NoteDataList.erase(chart.NoteDataList.begin() + 1);
    EXPECT_EQ(chart.NoteDataList[0]->Next(), nullptr);
    EXPECT_EQ(chart.NoteDataList[1]->Prev(), nullptr);
    EXPECT_EQ(copies[0]->Next(), copies[1].get());
}

TEST(ChartDataTest, MakesUpWhatTheSongDoesNotSay) {
    ChartData chart;
    chart.BarLineList = {0.5f, 2.5f};
    // An older file, without the last field.
    ReadMessagePack(
        ToMessagePack(std::tuple(std::vector{1.0f}, std::vector{8.0f}, std::vector{std::pair(4.0f, 21)}, 0.0f, 60.0f)),
        chart.CommonData);
    // A FeverPrepareTime of 0 counts as missing and becomes 60 - 10 = 50. The triggers follow from
    // the FeverTime of 60 in the same way.
    chart.FillEmptyCommonData(100);
    EXPECT_EQ(ToJson(chart.CommonData), R"({"SDRhythmTimes":[1],"SkillTimes":[8],"AudienceData":[[4,21]],)"
                                        R"("FeverPrepareTime":50,"FeverTime":60,"ClubItemTriggers":[60,80]})");
    chart.CommonData = {};
    chart.FillEmptyCommonData(100);
    // With nothing given, the audience starts at the first bar line, 0.5, and the other times
    // follow from a FeverTime of 70.
    EXPECT_EQ(ToJson(chart.CommonData), R"({"SDRhythmTimes":[],"SkillTimes":[],"AudienceData":[[0.5,0]],)"
                                        R"("FeverPrepareTime":60,"FeverTime":70,"ClubItemTriggers":[70,90]})");
}

} // namespace
