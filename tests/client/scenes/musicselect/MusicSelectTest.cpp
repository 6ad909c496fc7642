/*
 * Tests song selection on two levels. Most cases build a MusicSelectModel over a few charts and
 * compare the chart ids it lists, while some of the later ones open the real screen and drive it
 * with scripted taps. The model and the test hold the same save record, so a difficulty or filter
 * set through one is seen by the other. Clear results and unlocks come from the client's Player
 * data. The expected ids are in list order, so they check sorting as well as filtering.
 */
#include "client/api/DateTimeHelper.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/scenes/musicselect/MusicSelectFolders.h"
#include "client/scenes/musicselect/MusicSelectModel.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "client/scenes/musicselect/MusicSelectViews.h"
#include "client/scenes/musicselect/MusicSubTabs.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "engine/core/Scene.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using enum ChartDifficulty;
using Ids = std::vector<int>;

// A chart id is the song id followed by a digit for the difficulty, from 1 for Easy to 5 for
// Vantic: 1100014 is song 110001 on Expert, and 1100033 is song 110003 on Hard.
class MusicSelectTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        // Starts without results, so that the clears a model test sees are those it made with
        // Clear.
        Player::Edit().ChartClearInfos.clear();
        saved->Migrate();
    }

    /// Over three songs, of which the last was played last.
    std::shared_ptr<MusicSelectModel> MakeModel(MusicSelectParam param = {.ShowVanticDifficulty = true}) {
        return std::make_shared<MusicSelectModel>(saved, CreateChartsOfSongs({110001, 110002, 110003}), false, param,
                                                  history);
    }
    // Builds a setting in which `group` alone may differ from {0}, the value for no choice. The
    // enumerator is the index: ChartDifficulty with {4} puts {4} at that group's place and leaves
    // the other six at {0}, so a group's value must stay below 7. With the default arguments
    // nothing is filtered.
    static SortFilterSetting Setting(MusicSortType sort, MusicFilterType group = {}, FilterSelection values = {0}) {
        FilterSelections filters(7, {0});
        filters[size_t(group)] = std::move(values);
        return {int(sort), SortDirection::Ascending, filters};
    }
    // Asks the model anew on every call, so a test can use it again after each change. The ids
    // keep the model's order.
    static Ids Listed(const IMusicSelectModel& model) {
        Ids ids;
        for (const ChartPtr& chart : model.CurrentFilteredData())
            ids.push_back(chart->Master->Id);
        return ids;
    }
    static void Clear(int chartId) {
        Player::Edit().ChartClearInfos[chartId] =
            std::make_shared<ClearInfo>(ClearInfo{.ClearRank = ClearRank::Normal, .ComboRank = ComboRank::A});
    }

    // Newest first: 110003, then 110001. 999999 is not among the model's songs and has to be
    // passed over, and 110002 is left out, so a list of recent songs differs from the full list in
    // length and order.
    const LiveRecommendInfo history{.LiveHistoryMusicIds = {110003, 999999, 110001}};
    std::shared_ptr<MusicSelectSaveData> saved = std::make_shared<MusicSelectSaveData>();
};

TEST_F(MusicSelectTest, MigrationDropsChoicesThatNoLongerExist) {
    using enum MusicFilterType;
    // `version` is the one the record was stored with, and decides which values are dropped:
    // ClearRank 5 goes from a record of version 1 but stays in one of version 2, and Owned 3 goes
    // at version 2 but stays at 3. Valid values beside a dropped one remain, as {2, 5} becomes
    // {2}. A selection that loses everything becomes {0}, not an empty list.
    const struct {
        int version;
        MusicFilterType group;
        FilterSelection before, after;
    } cases[] = {{1, ClearRank, {2, 5}, {2}},    {1, ClearRank, {5}, {0}},
                 {2, ClearRank, {5}, {5}},       {2, ChartDifficulty, {1, 3}, {0}},
                 {2, ChartDifficulty, {6}, {0}}, {2, ChartDifficulty, {4}, {4}},
                 {2, Owned, {3}, {0}},           {3, Owned, {3}, {3}}};
    for (const auto& [version, group, before, after] : cases) {
        MusicSelectSaveData record;
        record.Version = version;
        record.SortFilterSetting = Setting(MusicSortType::Level, group, before);
        record.Migrate();
        // Loads the record again instead of looking at `record`, so Migrate must also have stored
        // its result.
        EXPECT_EQ(MusicSelectSaveData::Load().SortFilterSetting->FilterValues()[size_t(group)], after)
            << version << " " << ToText(group);
    }
}

TEST_F(MusicSelectTest, TheDifficultyFilterWorksOnlyInLevelOrderAndFollowsASwitch) {
    const auto model = MakeModel();
    // In release order the value 4 has no effect: each song appears with its Easy chart, the
    // difficulty of the saved record.
    model->UpdateSortFilterSetting(Setting(MusicSortType::ReleaseDate, MusicFilterType::ChartDifficulty, {4}));
    EXPECT_EQ(Listed(*model), (Ids{1100011, 1100021, 1100031}));
    // In level order the same value picks the Expert charts, whose ids end in 4. They are sorted
    // by level, which puts 110002 before 110001.
    model->UpdateSortFilterSetting(Setting(MusicSortType::Level, MusicFilterType::ChartDifficulty, {4}));
    EXPECT_EQ(Listed(*model), (Ids{1100024, 1100014, 1100034}));

    // The last chart is 1100034. Switching it to Hard has to move the filter from 4 to 3 as well,
    // or the Hard charts would be filtered out and the selected one would be missing from the
    // list.
    model->Select(model->CurrentFilteredData().back());
    EXPECT_TRUE(model->SwitchChartDifficulty(Hard));
    EXPECT_EQ(Listed(*model), (Ids{1100023, 1100013, 1100033}));
    EXPECT_EQ(model->GetSelectedChartModel()->Master->Id, 1100033);
}

TEST_F(MusicSelectTest, AChartThatTheClearFilterHidesCannotBeSwitchedToButCanBeForced) {
    Clear(1100013);
    auto model = MakeModel();
    // Value 1 hides charts with a clear. The Hard chart of 110001 is therefore hidden while its
    // Easy chart stays listed, and a switch to Hard is refused without touching the selection.
    model->UpdateSortFilterSetting(Setting(MusicSortType::ReleaseDate, MusicFilterType::ClearRank, {1}));
    model->Select(model->AllData().front());
    EXPECT_FALSE(model->SwitchChartDifficulty(Hard));
    EXPECT_EQ(model->GetSelectedChartModel()->Master->Id, 1100011);

    // The filter above would hide this chart, so a new model that takes up the forced id has to
    // come with its filter off.
    saved->ForceSelectChartId = 1100013;
    model = MakeModel();
    EXPECT_EQ(model->GetSelectedChartModel()->Master->Id, 1100013);
    EXPECT_FALSE(model->IsFilterEnable());
}

TEST_F(MusicSelectTest, FiltersOfTheOtherLayoutDoNotHideSongsFromASearchInTheTabs) {
    // Both the Easy and the Hard chart of 110003 are cleared, so the filter set below would hide
    // the song before as well as after the switch of difficulty.
    Clear(1100031);
    Clear(1100033);
    const auto model = MakeModel();
    model->UpdateSortFilterSetting(Setting(MusicSortType::ReleaseDate, MusicFilterType::ClearRank, {1}));
    // The layout changes after the model was built and its filter was set, so the model must
    // follow the option as it is now.
    Option::Current().MusicSelectType = MusicSelectType::Tab;
    Run(model->SearchMusicAsync(MusicMaster::Get(110003)->Name));
    ASSERT_EQ(Listed(*model), Ids{1100031});
    model->Select(model->CurrentFilteredData().front());
    EXPECT_TRUE(model->SwitchChartDifficulty(Hard));
}

TEST_F(MusicSelectTest, AHostWithoutTheTopDifficultyFallsBackToExpert) {
    saved->SingleDifficulty = Vantic;
    saved->SortFilterSetting = Setting(MusicSortType::Level, MusicFilterType::ChartDifficulty, {5});
    // An empty param does not ask for Vantic. Both saved choices then move down by one: the filter
    // from 5 to 4, which lists the Expert charts, and the difficulty in the shared record to
    // Expert.
    EXPECT_EQ(Listed(*MakeModel({})), (Ids{1100024, 1100014, 1100034}));
    EXPECT_EQ(saved->SingleDifficulty, Expert);
}

TEST_F(MusicSelectTest, AnUnlockReachesHistoriesAndFixedSongs) {
    saved->SingleDifficulty = Vantic;
    // Makes the Legacy layout list the recent songs. The recommended tab chosen below does the
    // same for the Tab layout, so one model can be checked in both.
    saved->IsLegacyRecent = true;
    const auto model = MakeModel();
    model->SetTab(*MusicSubTabs::Recommended(history).at(3));
    MusicSelectFilteredModel fixed(saved, {110003}, Vantic, std::make_shared<int>());
    // The limit lies a day ahead, so the chart counts as unlocked now. Both models already hold
    // their charts, and each is told of the change through its own RefreshChart.
    Player::Edit().VanticDifficultyUnlockLimitDateTimes[1100035] = DateTimeHelper::Now().AddDays(1);
    model->RefreshChart(1100035);
    fixed.RefreshChart(1100035);

    EXPECT_TRUE(fixed.GetSelectedChartModel()->IsUnlockedChart());
    for (const MusicSelectType layout : {MusicSelectType::Legacy, MusicSelectType::Tab}) {
        Option::Current().MusicSelectType = layout;
        // The history order without 999999: 110003 gives 1100035 and 110001 gives 1100015, both on
        // Vantic.
        ASSERT_EQ(Listed(*model), (Ids{1100035, 1100015}));
        EXPECT_TRUE(model->CurrentFilteredData().front()->IsUnlockedChart());
    }
}

TEST_F(MusicSelectTest, TheListIsComputedOncePerChange) {
    Option::Current().MusicSelectType = MusicSelectType::Tab;
    const auto model = MakeModel();
    // The filter accepts each chart and counts its calls. Three songs make three calls for the
    // first listing, and the second must be answered from the stored list, or the count would
    // reach 6.
    int tests = 0;
    model->SetFolder(std::make_shared<MusicFolderModel>(MusicFolderModel{
        .FilterItem = FilterItem<ChartPtr>{"", [&](const ChartPtr&) { return ++tests > 0; }}, .BindSameMusic = true}));
    Listed(*model);
    Listed(*model);
    EXPECT_EQ(tests, 3);
    // Changes the shared record and not the model, yet the stored list must be given up: its first
    // entry is now the Hard chart.
    saved->SetDifficulty(Hard, false);
    EXPECT_EQ(Listed(*model).front(), 1100013);
}

TEST_F(MusicSelectTest, TheNewestSearchWinsAndAFailedOneChangesNothing) {
    const auto model = MakeModel();
    // Started but not awaited until the second search is done. By then it is out of date and must
    // throw instead of replacing the newer list.
    Task<> overtaken = model->SearchMusicAsync("ferry");
    Run(model->SearchMusicAsync(""));
    EXPECT_THROW(Run(std::move(overtaken)), OperationCanceled);
    EXPECT_EQ(Listed(*model).size(), 3u);

    Run(model->SearchMusicAsync("ferry"));
    // The tag search fails after a good search, so both the list and the keyword must still be
    // those of "ferry".
    FailCall("SearchMusicByTagAsync", ApiStatusCode::ConditionNotSatisfied);
    EXPECT_ANY_THROW(Run(model->SearchMusicByTagAsync("Fast")));
    EXPECT_EQ(Listed(*model), Ids{1100031});
    EXPECT_EQ(model->SearchKeyword.Value(), "ferry");
}

TEST_F(MusicSelectTest, ARefusedSearchDoesNotLockTheSongs) {
    saved->SearchingWord = "ferry";
    // The screen reads its own record from storage, so the word has to be saved before it opens.
    // The expected song is not one that "ferry" finds: it shows only if the refused search leaves
    // the whole list usable.
    saved->Save();
    FailCall("SearchMusicAsync", ApiStatusCode::ConditionNotSatisfied);
    Open<SingleMusicSelectPresenter>();
    Do({"expect Slow Boats Home"});
}

TEST_F(MusicSelectTest, ALampShowsTheWeakestResult) {
    Clear(1100011);
    const ChartList charts = CreateChartsOfSongs({110001});
    // Alone, the cleared chart gives its own rank. Together with the song's charts that have no
    // result, the combo rank is empty and the clear rank drops to NotClear.
    EXPECT_EQ(FolderLamp::Of({charts[0]}, ScoreViewType::Score).ComboRank, ComboRank::A);
    const FolderLamp lamp = FolderLamp::Of(charts, ScoreViewType::Score);
    EXPECT_EQ(lamp.ComboRank, std::nullopt);
    EXPECT_EQ(lamp.ClearRank, ClearRank::NotClear);
}

TEST_F(MusicSelectTest, ARefusedFavouriteIsTakenBack) {
    Open<SingleMusicSelectPresenter>();
    FailCall("SetMusicFavoriteStatusAsync", ApiStatusCode::ConditionNotSatisfied);
    AllowError("SetMusicFavoriteStatusAsync");
    Do({"tap \"Slow Boats Home\"", "tap FavoriteButton", "tap Deck2/Toggle", "tap Popup/\"OK\"", "pause 1"});
    // Proves that the call went out. Without this, a tap that missed its button would also leave
    // the song unmarked and pass.
    EXPECT_EQ(CountCalls("SetMusicFavoriteStatusAsync"), 1);
    EXPECT_FALSE(Player::IsFavorite(2, 110002));
}

TEST_F(MusicSelectTest, TheListComesBackWhereItWasLeft) {
    // Looks the view up on each call, as the one found before leaving the scene need not be the
    // one found after coming back.
    const auto position = [] { return Scenes::Find<MusicSelectGridView>()->GetContentPosition(); };
    Clear(1100011); // so that no tips are shown
    Open<SingleMusicSelectPresenter>();
    Do({"tap \"Slow Boats Home\"", "drag OneLineGridView up 200", "pause 3"});
    const float left = position();
    // Near zero, the comparison at the end would pass even for a list that came back at its top.
    ASSERT_GT(left, 100);
    Do({"tap DecideButton", "wait LiveDeckSelect", "settle", "back", "expect DetailWindow/\"Slow Boats Home\""});
    EXPECT_NEAR(position(), left, 1);
}

TEST_F(MusicSelectTest, FixedSongsComeBackWithTheChosenChart) {
    Clear(1100011); // so that no tips are shown
    Run(SingleMusicSelectPresenter::LoadSongsAsync({110001, 110002}, Easy));
    Do({"tap \"Slow Boats Home\"", "pause 1", "tap DifficultySelector/Normal", "tap Popup/\"No\""});
    Do({"tap DecideButton", "wait LiveDeckSelect", "settle", "back", "expect DetailWindow/\"Slow Boats Home\""});
    // Song 110002 on Normal: the chart chosen by hand wins over the Easy that the scene was loaded
    // with.
    EXPECT_EQ(Scenes::Find<MusicSelectModule>()->GetSelectedFilteredModel()->Master->Id, 1100022);
}

TEST_F(MusicSelectTest, EachVisitToFixedSongsHasItsOwnChoice) {
    const auto selected = [] { return Scenes::Find<MusicSelectModule>()->GetSelectedFilteredModel()->Master->Id; };
    Run(SingleMusicSelectPresenter::LoadSongsAsync({110001, 110002}, Easy));
    Do({"tap \"Slow Boats Home\"", "pause 1"});
    // The second visit asks for Normal and is then switched to Easy by hand, which makes its
    // choice 1100011.
    Run(SingleMusicSelectPresenter::LoadSongsAsync({110001}, Normal));
    Do({"tap DifficultySelector/Easy", "tap Popup/\"No\"", "pause 1"});
    ASSERT_EQ(selected(), 1100011);
    // The third visit has the same arguments as the second, but the choice made there must not
    // leak into it.
    Run(SingleMusicSelectPresenter::LoadSongsAsync({110001}, Normal));
    EXPECT_EQ(selected(), 1100012) << "this difficulty was asked for";
    // Going back uncovers the visits in reverse: the second with 1100011, then the first with song
    // 110002 on Easy, 1100021.
    Run(SceneManager::BackAsync());
    EXPECT_EQ(selected(), 1100011);
    Run(SceneManager::BackAsync());
    EXPECT_EQ(selected(), 1100021);
}

TEST_F(MusicSelectTest, AnExpertChartIsLockedUnlessItIsTheLessons) {
    // Both ids end in 4, the digit for Expert, and neither chart was unlocked by the test, so the
    // lesson's chart is open from the start.
    EXPECT_FALSE(ChartModel::Create(ChartMaster::Get(1100014))->IsUnlocked());
    EXPECT_TRUE(ChartModel::Create(ChartMaster::Get(14))->IsUnlocked());
}

} // namespace
} // namespace Zav
