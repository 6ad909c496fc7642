/*
 * Checks how a medley's difficulty selector and the chart filters treat missing, locked and
 * cleared charts. The constructor fills the song and chart tables and one clear record; the tests
 * then initialise the selector with songs 1 and 2, tap its buttons and compare the chosen chart
 * ids. A chart id is the song number followed by the difficulty, so 23 is the hard chart of song
 * 2.
 */
#include "client/data/music/MusicSelectSaveData.h"
#include "client/ui/music/MedleyChartDifficultySelector.h"
#include "client/ui/sortfilter/ChartFilterItemHelper.h"
#include "tests/client/ui/ControlTest.h"

namespace Zav {
namespace {

using enum ChartDifficulty;

/// Songs 1 and 2 have four charts each, and only the expert chart of song 1 is unlocked. Song 3 lacks a hard chart.
class DifficultySelectorTest : public ControlTest {
  protected:
    DifficultySelectorTest() {
        std::string songs, charts;
        for (int song = 1; song <= 3; ++song) {
            songs += Format(R"(, {{"Id": {0}, "Name": "Song", "EndDate": {1}}})", song,
                            DateTimeHelper::Now().AddDays(1).Ticks());
            for (int difficulty = 1; difficulty <= 4; ++difficulty)
                if (song != 3 || difficulty != 3)
                    charts += Format(R"(, {{"Id": {0}{1}, "MusicPrimaryKey": {0}, "Difficulty": {1}, "Level": {1}}})",
                                     song, difficulty);
        }
        // Each row was appended with a leading comma and space, which substr(2) removes from the
        // first one.
        Tables::Fill<MusicMaster>("[" + songs.substr(2) + "]");
        Tables::Fill<ChartMaster>("[" + charts.substr(2) + "]");
        // This clear of song 1's hard chart, 13, is the only record, and it is what unlocks expert
        // chart 14.
        Player::Edit().ChartClearInfos[13] =
            std::make_shared<ClearInfo>(ClearInfo{.ClearRank = ClearRank::AssistFullCombo});
    }

    std::vector<int> ChosenCharts() const {
        std::vector<int> ids;
        for (const auto& chart : selector.CurrentSelectModels())
            ids.push_back(chart->Master->Id);
        return ids;
    }

    void Initialize() {
        selector
            .InitializeAsync(
                {std::make_shared<DifficultySelectModel>(1, Easy), std::make_shared<DifficultySelectModel>(2, Easy)},
                false)
            .Forget();
    }

    // Members are built before the constructor body runs, so the selector exists before the tables
    // are filled. It gets its songs later, in Initialize.
    MedleyChartDifficultySelector& selector = Make<MedleyChartDifficultySelector>();
};

TEST_F(DifficultySelectorTest, ASongWithoutAHardChartFallsBackToOneThatItHas) {
    DifficultySelectModel model(3, Expert);
    // Chart 34 exists but is locked, and there is no chart 33, so the choice drops to 32.
    EXPECT_EQ(model.ChartModel()->Master->Difficulty, Normal);
    EXPECT_FALSE(model.ChangeChartDifficulty(Vantic));
    EXPECT_TRUE(model.ChangeChartDifficulty(Easy));
}

TEST_F(DifficultySelectorTest, LockedSongsOfAMedleyStayOnHard) {
    Initialize();
    EXPECT_TRUE(IsShown("Expert/Lock"));
    Tap("Selector/Expert");
    EXPECT_EQ(std::ranges::count(ReadPopup(), "EXPERT Locked"), 1);
    // Song 1 moves to expert chart 14 while song 2 stops at 23. The wish for Expert is saved all
    // the same, and neither button is marked because the songs differ.
    EXPECT_EQ(ChosenCharts(), (std::vector{14, 23}));
    EXPECT_EQ(MusicSelectSaveData::Load().MedleyDifficulty, Expert);
    EXPECT_FALSE(IsShown("Selector/Expert/SelectedObject") || IsShown("Selector/Hard/SelectedObject"));
}

TEST_F(DifficultySelectorTest, TheModeFlipsOnceAfterASecondInitialisation) {
    Initialize();
    // If this attached the tap handlers a second time, one tap on OneSong would flip the mode
    // twice and Normal would change both songs.
    Initialize();
    Tap("OneSong");
    Tap("Selector/Normal");
    EXPECT_EQ(ChosenCharts(), (std::vector{12, 21}));
    selector.DisableChange();
    Tap("AllSongs");
    EXPECT_TRUE(IsShown("SingleModePanel"));
}

TEST_F(DifficultySelectorTest, AChartMatchesOneItemOfEachRankGroup) {
    const auto matches = [](const ChartFilterItemHelper::Group& group, int chartId) {
        std::string names;
        for (const auto& item : group)
            if (item.IsMatch(ChartModel::Create(ChartMaster::Get(chartId))))
                names += item.Name + ';';
        return names;
    };
    // The names are joined, so an exact match also proves that no second item of the group fits.
    // The assisted full combo counts as a full combo, and a chart without a record still lands in
    // one item.
    EXPECT_EQ(matches(ChartFilterItemHelper::ClearRankFilterItem(), 13), "Full Combo;");
    EXPECT_EQ(matches(ChartFilterItemHelper::ClearRankFilterItem(), 11), "Not Cleared;");
    EXPECT_EQ(matches(ChartFilterItemHelper::ComboRankFilterItem(), 11), "Unplayed;");
    EXPECT_EQ(matches(ChartFilterItemHelper::GetChartDifficultyFilterItemWithAllDifficulty(false), 14),
              "All Difficulties;EXPERT;");
}

} // namespace
} // namespace Zav
