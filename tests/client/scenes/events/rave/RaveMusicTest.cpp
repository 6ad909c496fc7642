/*
 * Checks the song lists of a rave event: what the trend filters, the sorting and the search let
 * through, what a decision does to a deck, and how an open list behaves when its shift ends. The
 * model tests build their lists from the same Info() and Shift() and read them back as song ids,
 * so the expected ids can be worked out from those two functions alone. The scene tests open a
 * presenter, send it steps through Do(), and move the clock or make a server call fail to reach
 * the rarer paths. Two further tests start a second display on a view while the first may still be
 * loading its jackets.
 */
#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/saves/EventRaveSaveData.h"
#include "client/data/saves/RaveSaveData.h"
#include "client/scenes/events/rave/music/EventRaveMusicSelectPresenter.h"
#include "client/scenes/events/rave/music/RaveMusicSelectModel.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/musicselect/MusicSelectModel.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/scenes/musicselect/recording/RecordingMusicSelectModel.h"
#include "client/scenes/musicselect/recording/RecordingMusicSelectModule.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "client/ui/events/rave/RaveMusicFilterCompletedView.h"
#include "client/ui/events/rave/RaveTrendViews.h"
#include "engine/core/Scene.h"
#include "engine/scene/Template.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using Ids = std::vector<int>;

constexpr int EventId = 7, Club = 9;

class RaveMusicTest : public GameFixture {
  protected:
    RaveMusicTest() : GameFixture({.event = "rave"}) {}

    void SetUp() override {
        GameFixture::SetUp();
        // The scene tests tap Hints/OpenButton themselves, so the saved state for this event
        // starts out false.
        RaveMusicSelectHintSaveData::Current().SaveValue(EventId, false);
    }

    /// Three recordings in the server's order. Group 1 is found, group 2 has only a hint.
    static EventRaveMusicInfo Info() {
        // The second number is the score: 110003 and 110002 tie at 300, which the sorting test
        // needs. Group 1 is the only one in KnownMusicTrends, so the group 2 sent with 110003 is
        // dropped by CreateRecordings(), while 110001, sent without a group, gets group 1.
        return {.RecordingLiveData = {{110003, 300, {}, {2}}, {110001, 500, {}, {}}, {110002, 300, {}, {}}},
                .TrendMusicIds = {110001, 110002},
                .KnownMusicTrends = {{1, {110001}}},
                .NextMusicTrends = {{1, {110003}}}};
    }
    static EventRaveShiftClub Shift() {
        return {.CurrentMusicTrends = {{.TrendGroupId = 2, .HintMusicId = 110002}},
                .NextMusicTrends = {{.TrendGroupId = 3, .HintMusicId = 110001}}};
    }
    static Task<std::shared_ptr<Texture>> LoadJacketAsync(int music) {
        // Goes through the shared cache, so a test can have a jacket ready beforehand, or wait
        // until a view's own request for it must be through.
        return TextureCache::Instance().GetOrLoadAsync(MusicMaster::Get(music)->GetTexturePath(DateTimeHelper::Now()));
    }
    template <class T> static T& Make(const char* path) {
        return AssetStore::BuiltIn()->Load<Template>(path)->Instantiate<T>();
    }
    template <class TModel> static Ids Listed(const TModel& model) {
        Ids ids;
        // The two models have different entries. One with a RecordingLive has the song's id in
        // Master->Id, while the Master of the other is a chart and names its song in
        // MusicPrimaryKey. The choice is made at compile time, because neither branch need compile
        // for the other type.
        for (const auto& entry : model.CurrentFilteredData())
            if constexpr (requires { entry->RecordingLive; })
                ids.push_back(entry->Master->Id);
            else
                ids.push_back(entry->Master->MusicPrimaryKey);
        return ids;
    }
    template <class TModel> static Ids Filter(TModel& model, size_t group, int item) {
        // Item 0 lets everything through, so only the given group narrows the list and a result
        // can be traced to one filter.
        FilterSelections values(model.AllFilterItems().size(), {0});
        values[group] = {item};
        model.UpdateSetting({0, SortDirection::Ascending, values});
        return Listed(model);
    }
};

TEST_F(RaveMusicTest, BothListsFilterByTheTrendsOfTheClub) {
    const auto recordings = std::make_shared<RaveMusicSelectModel>(
        std::make_shared<RaveMusicSelectSaveData>(), CreateRecordings(Info(), true, false), Info(), Shift());
    const auto charts = std::make_shared<RecordingMusicSelectModel>(std::make_shared<RecordingMusicSelectSaveData>(),
                                                                    CreateChartsOfSongs({110001, 110002, 110003}),
                                                                    false, Info(), Shift());
    // In groups 1 and 2 the item is the id of a trend group, looked up in the next and the current
    // shift. Group 1, item 3 gives 110001 through the hint in Shift(), and item 1 gives 110003
    // through NextMusicTrends. Group 2, item 1 gives 110001 as a found trend, and item 2 gives
    // 110002, known only by its hint. Group 0, item 1 follows TrendMusicIds.
    const struct {
        size_t group;
        int item;
        Ids songs;
    } cases[] = {{0, 1, {110001, 110002}}, {1, 1, {110003}}, {1, 2, {}}, {1, 3, {110001}},
                 {2, 1, {110001}},         {2, 2, {110002}}, {2, 3, {}}};
    for (const auto& [group, item, songs] : cases) {
        EXPECT_EQ(Filter(*recordings, group, item), songs) << group << " " << item;
        EXPECT_EQ(Filter(*charts, group, item), songs) << group << " " << item;
    }
    EXPECT_EQ(Filter(*charts, 3, 2), Ids()) << "all of them are recorded";
}

TEST_F(RaveMusicTest, EqualScoresKeepTheServersOrderInBothDirections) {
    const auto saved = std::make_shared<RaveMusicSelectSaveData>();
    const auto list = CreateRecordings(Info(), true, false);
    EXPECT_EQ(list[0]->RecordingLive.TrendGroupIds, Ids()) << "only found trends count";
    EXPECT_EQ(list[1]->RecordingLive.TrendGroupIds, Ids{1});
    const auto model = std::make_shared<RaveMusicSelectModel>(saved, list, Info(), Shift());
    const FilterSelections everything(5, {0});
    // Descending is not the ascending list reversed: that would put 110002 before 110003. The tie
    // at 300 keeps 110003 first both times, and only 110001 with its 500 changes ends.
    model->UpdateSetting({int(MusicRaveSortType::BestScore), SortDirection::Ascending, everything});
    EXPECT_EQ(Listed(*model), (Ids{110003, 110002, 110001}));
    model->UpdateSetting({int(MusicRaveSortType::BestScore), SortDirection::Descending, everything});
    EXPECT_EQ(Listed(*model), (Ids{110001, 110003, 110002}));

    model->ResetAll();
    Run(model->SearchMusicAsync("ferry"));
    EXPECT_EQ(Listed(*model), Ids{110003});
    Run(model->SearchMusicAsync(""));
    EXPECT_EQ(Listed(*model).size(), 3u);
}

TEST_F(RaveMusicTest, ADecisionChangesOnlyItsPartyAndARefusalKeepsTheListOpen) {
    Open<HomePresenter>();
    Run(RaveDeckHelper::FetchAsync(EventMaster::Get(EventId)));
    // A copy, so that it still holds the old songs once the decision has changed the deck.
    const Ids before = RaveDeckHelper::GetDeck(Club).MusicIds;
    Run(EventRaveMusicSelectPresenter::LoadAsync(EventId, Club, 1));
    Do({"tap \"Count the Heads\""});
    // One call is refused, so the second tap on DecideButton reaches the server. The deck has to
    // be unchanged in between, or the client would show a party the server never accepted.
    FailCall("ModifyDeckAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    Do({"tap DecideButton"});
    Answer("", "OK");
    EXPECT_EQ(RaveDeckHelper::GetDeck(Club).MusicIds, before);
    RunFrames(30);
    Do({"tap DecideButton"});
    WaitFor<HomePresenter>();
    const Ids& after = RaveDeckHelper::GetDeck(Club).MusicIds;
    // The list was opened for party 1, so index 1 is the one place that may differ.
    EXPECT_NE(after[1], before[1]);
    EXPECT_EQ(after[0], before[0]);
    EXPECT_EQ(after[2], before[2]);
}

TEST_F(RaveMusicTest, AListThatOutlastsItsShiftOpensAnew) {
    Open<HomePresenter>();
    // Opened without a party there is nothing to decide, hence no DecideButton.
    Run(EventRaveMusicSelectPresenter::LoadAsync(EventId, Club, std::nullopt));
    Do({"absent DecideButton"});
    // The open list learns that its shift is over when the hints are tapped. After the notice the
    // scene has to come up again, with hints that can be opened.
    SetTime(DateTimeHelper::Now().AddDays(1));
    Do({"tap Hints/OpenButton"});
    Answer("trend period has ended", "OK");
    Do({"wait EventRaveMusicSelect", "tap Hints/OpenButton", "wait NowHintCell"});
}

TEST_F(RaveMusicTest, AHintThatTheSearchHidesCountsAsRecorded) {
    Open<HomePresenter>();
    Run(EventRaveMusicSelectPresenter::LoadAsync(EventId, Club, std::nullopt));
    Do({"tap OpenSearchButton", "tap KeywordField", "type ferry", "tap KeywordSearchButton", "pause 1",
        "tap CloseSearchButton", "tap Hints/OpenButton", "tap NowHintCell/Jacket2"});
    // Do() throws when a step fails, so the message is shown to be missing by a wait that has to
    // run out. The search for "ferry" has removed the hinted song from the list, but that must not
    // make it look unrecorded.
    EXPECT_THROW(Do({"wait \"Not recorded.\" within 2"}), Error);
}

TEST_F(RaveMusicTest, HintSongsThatAreStillLoadingDisturbNoLaterOnes) {
    // Loaded first, so that the second call below finds its jacket in the cache and can overtake
    // the first.
    const auto jacket = Run(LoadJacketAsync(110003));
    auto& songs = Make<RaveMapClubTrend>("ui/events/rave/MusicSelectHintShift");
    // Started but not awaited: its songs 110001 and 110002 may still be loading when the next call
    // takes over the same cells.
    auto earlier = songs.ShowTrendAsync(
        {{.TrendGroupId = 1, .HintMusicId = 110001}, {.TrendGroupId = 1, .HintMusicId = 110002}}, TrendTurnType::Now);
    Run(songs.ShowTrendAsync({{.TrendGroupId = 2, .HintMusicId = 110003}, {.TrendGroupId = 2, .HintMusicId = 110003}},
                             TrendTurnType::Now));
    // The overtaken call is finished last, when a late write of its own would replace the jacket
    // and the rank checked below.
    Run(std::move(earlier));
    EXPECT_EQ(songs.GetComponentsInChildren<RawImage>()[1]->Texture(), jacket);
    const auto rank = songs.GetComponentsInChildren<RaveMapClubTrendRank>()[1];
    EXPECT_EQ(rank->GetComponentInChildren<Image>()->Name(), "Round");
}

TEST_F(RaveMusicTest, ANoticeShowsNoJacketOfThePreviousOne) {
    auto& notice = Make<RaveMusicFilterCompletedCell>("ui/events/rave/MusicFilterNotice");
    notice.Initialize({.HintMusicId = 110001});
    notice.Initialize({.FilterStatus = RaveMusicFilterStatus::Off});
    // The first Initialize() asked for this jacket. Waiting for the same one, and then for two
    // frames, gives a late arrival the chance to appear before its absence is checked.
    Run(LoadJacketAsync(110001));
    RunFrames(2);
    EXPECT_FALSE(notice.GetComponentInChildren<RawImage>());
}

TEST_F(RaveMusicTest, TheRecordingListKeepsItsSearchIntoTheNextShift) {
    // Marks the tips as displayed already, so that they do not come up over the list.
    EventRaveSaveData::Load().SetDisplayed(SceneGroupTipsCategory::EventRaveMusicSelect_Info);
    Open<HomePresenter>();
    Run(SceneManager::LoadSceneAsync<SingleMusicSelectPresenter>([](SingleMusicSelectPresenter& screen) {
        return screen.InitializeRecordingAsync(EventMaster::Get(EventId), Club, nullptr, false);
    }));
    Do({"tap OpenSearchButton", "tap KeywordField", "type ferry", "tap KeywordSearchButton", "pause 1",
        "tap CloseSearchButton", "absent \"Slow Boats Home\""});
    SetTime(DateTimeHelper::Now().AddDays(1));
    Do({"tap Hints/OpenButton"});
    Answer("trend period has ended", "OK");
    // The new list is filtered without a word being typed again: the other song stays absent, so
    // the keyword was carried over.
    Do({"wait SingleMusicSelect", "tap Hints/CloseButton", "pause 1", "expect DetailWindow/\"Last Ferry, First Light\"",
        "absent \"Slow Boats Home\""});
    // Renewing the list must not leave a second module behind, and the same scene opened for a
    // free live must have none.
    EXPECT_EQ(Scenes::FindAll<RecordingMusicSelectModule>(true).size(), 1u);
    Run(SingleMusicSelectPresenter::LoadFreeLiveAsync());
    EXPECT_TRUE(Scenes::FindAll<RecordingMusicSelectModule>(true).empty());
}

} // namespace
} // namespace Zav
