/*
 * Checks the live rules that read their data from master tables. Each test first fills the tables
 * it needs with small JSON rows, then calls the rule and compares the result. The rows include
 * decoys, such as another pack, another map or an ended song, so a rule that forgets one filter
 * gives a different answer.
 */
#include "shared/live/LiveModes.h"
#include "shared/live/LiveSE.h"
#include "shared/live/MusicRecommendHandler.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/LiveSEMaster.h"
#include "shared/masters/MusicMixMaster.h"
#include "shared/masters/QuestBlockMaster.h"
#include "tests/shared/TableTest.h"

using namespace Shared;
using testing::ElementsAre;

namespace {

class LiveTablesTest : public TableTest {};

TEST_F(LiveTablesTest, CountsTheNotesThatAreReallyPlayed) {
    Fill<ChartMaster>(R"([{"Id": 11, "Level": 7.5}, {"Id": 21, "Level": 9}, {"Id": 31, "Level": 10}])");
    Fill<ChartNoteCountMaster>(R"([{"ChartId": 11, "Section": "Full", "ManualNoteCount": 500, "SimpleNoteCount": 400},
                                   {"ChartId": 11, "Section": "Begin", "ManualNoteCount": 100},
                                   {"ChartId": 21, "Section": "Middle", "ManualNoteCount": 30},
                                   {"ChartId": 31, "Section": "End", "ManualNoteCount": 7}])");
    auto chart = [](int id) { return ChartMaster::Get(id); };
    // The optional section is passed on as a pack, so leaving it out uses the default of
    // GetPlayedCharts.
    auto count = [](std::vector<ChartMaster::Row> charts, auto... section) {
        return LiveCalculator::GetTotalNoteCount(GetPlayedCharts(charts, section...), false);
    };
    EXPECT_EQ(count({chart(11)}), 500);
    EXPECT_EQ(count({chart(11)}, ChartSectionType::Begin), 100);
    // In a medley the position picks the section: 100 from Begin of the first, 30 from Middle of
    // the second and 7 from End of the third.
    EXPECT_EQ(count({chart(11), chart(21), chart(31)}), 137);
    EXPECT_EQ(count({chart(21)}), 0); // the table has no whole song for it
}

TEST_F(LiveTablesTest, FillsUpTheSoundsOfNotes) {
    Fill<LiveSEPackMaster>(R"([{"Id": 1}, {"Id": 2}])");
    Fill<LiveSEMaster>(
        R"([{"Id": 5, "LiveSEPackId": 2, "Category": "Tap1"}, {"Id": 6, "LiveSEPackId": 1, "Category": "Tap1"},
                           {"Id": 7, "LiveSEPackId": 1, "Category": "Tap1"}, {"Id": 8, "LiveSEPackId": 1, "Category": "Tap2"},
                           {"Id": 9, "LiveSEPackId": 3, "Category": "Scratch"}])");
    OrderedMap<LiveSECategory, int> sounds = {{LiveSECategory::Tap2, 70}};
    // Only categories without a sound are filled, from pack 1: Tap2 keeps its 70, and Tap1 gets 6,
    // the first of two candidates. Sound 5 is of pack 2, and Scratch stays out because its only
    // row is of pack 3.
    LiveSE::AddDefaultSEToEmptyLiveSEs(sounds);
    EXPECT_THAT(sounds, ElementsAre(std::pair(LiveSECategory::Tap2, 70), std::pair(LiveSECategory::Tap1, 6)));
}

TEST_F(LiveTablesTest, RecommendsWhatCanBePlayedNow) {
    Fill<CommonValueMaster>(R"([{"Type": "VanticLessonChartId", "Value": 95}])");
    const DateTime now(2026, 5, 1);
    auto ticks = [&](int days) { return std::to_string(now.AddDays(days).Ticks()); };
    std::string songs, charts, mixes;
    // Song 2 is plain, and the others differ from it in one point each. Song 8 differs by having
    // no Middle mix, which is left out further down.
    for (auto& [id, columns] : std::map<std::string, std::string>{{"2", ""},
                                                                  {"3", ", \"IsHidden\": true"},
                                                                  {"4", ", \"ExcludeChallenge\": true"},
                                                                  {"5", ", \"CanFairUse\": true"},
                                                                  {"6", ", \"UnlockDate\": " + ticks(1)},
                                                                  {"7", ", \"EndDate\": " + ticks(-1)},
                                                                  {"8", ""}}) {
        // The extra columns come last on purpose: song 7 names EndDate twice, and the later value,
        // yesterday, has to win over the one nine days ahead.
        songs += "{\"Id\": " + id + ", \"EndDate\": " + ticks(9) + columns + "},";
        // A chart id is the song id followed by the difficulty, so song 2 has charts 24 and 25.
        for (std::string difficulty : {"4", "5"})
            charts += "{\"Id\": " + id + difficulty + ", \"MusicPrimaryKey\": " + id +
                      ", \"Difficulty\": " + difficulty + "},";
        if (id != "8")
            mixes += "{\"MusicId\": " + id + ", \"Section\": \"Middle\"},";
    }
    // The joined rows end in a comma, so the JSON reader behind Fill has to accept one before the
    // closing bracket.
    Fill<MusicMaster>("[" + songs + "]");
    Fill<ChartMaster>("[" + charts + "]");
    Fill<MusicMixMaster>("[" + mixes + "]");

    // Recommends from chart 24, so only charts of difficulty 4 may come back. The excepted ids are
    // those of songs, not charts: 5 removes chart 54.
    auto ids = [&](std::set<int> except, bool fairUseOnly, bool excludeOriginal) {
        std::vector<int> ids;
        for (auto& chart :
             MusicRecommendHandler::GetTargetCharts(*ChartMaster::Get(24), except, now, fairUseOnly, excludeOriginal))
            ids.push_back(chart->Id);
        return ids;
    };
    EXPECT_THAT(ids({}, false, false), ElementsAre(24, 54));
    EXPECT_THAT(ids({}, false, true), ElementsAre(54));
    EXPECT_THAT(ids({}, true, false), ElementsAre(54));
    EXPECT_THAT(ids({5}, false, false), ElementsAre(24));
}

TEST_F(LiveTablesTest, KnowsWhatIsLeftOfAQuest) {
    // The last block of map 1 has order 2. The order 9 of map 2 must not count, or clearing order
    // 2 would not finish map 1.
    Fill<QuestBlockMaster>(R"([{"Id": 1, "MapId": 1, "Order": 1}, {"Id": 2, "MapId": 1, "Order": 2},
                               {"Id": 3, "MapId": 2, "Order": 9}])");
    QuestMapStatus status{.Id = 1, .PlayableCount = 1, .ClearedOrder = 1};
    EXPECT_TRUE(status.IsNew());
    status.PlayableCount = 0;
    EXPECT_FALSE(status.IsNew());
    status = {.Id = 1, .PlayableCount = 1, .ClearedOrder = 2};
    EXPECT_FALSE(status.IsNew());
    EXPECT_TRUE(status.IsAllClear());

    ScoreData score{
        .Hp = 1, .Score = 900, .MaxCombo = 30, .GreatCount = 4, .GoodCount = 3, .BadCount = 2, .MissCount = 1};
    // These conditions are minimums: the exact value passes and one more fails.
    for (auto [type, value] :
         {std::pair(QuestConditionType::Hp, 1), {QuestConditionType::MaxCombo, 30}, {QuestConditionType::Score, 900}}) {
        EXPECT_TRUE(IsSuccess(type, value, score)) << ToText(type);
        EXPECT_FALSE(IsSuccess(type, value + 1, score)) << ToText(type);
    }
    // These are upper limits, and each counts its own evaluation and the worse ones: Great is 4 +
    // 3 + 2 + 1 = 10, Good 3 + 2 + 1 = 6, Bad 2 + 1 = 3.
    for (auto [type, value] : {std::pair(QuestConditionType::GreatCount, 10),
                               {QuestConditionType::GoodCount, 6},
                               {QuestConditionType::BadCount, 3},
                               {QuestConditionType::MissCount, 1}}) {
        EXPECT_TRUE(IsSuccess(type, value, score)) << ToText(type);
        EXPECT_FALSE(IsSuccess(type, value - 1, score)) << ToText(type);
    }
}

} // namespace
