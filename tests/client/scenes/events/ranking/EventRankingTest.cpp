/*
 * Drives the ranking screen with prepared server answers and checks the texts a player would read,
 * then tests the page list of the rave rankings without opening a scene. Tests of the first
 * fixture that need certain ranks fill a ranking map, pack it with ToMessagePack and register it
 * with AnswerCall before the scene loads, since loading is what asks for it. Master rows are
 * overridden before that as well, so that ids in the answer find their rows. The second fixture
 * fills small master tables and passes one shared ranking object to the page generator.
 */
#include "client/data/player/Player.h"
#include "client/scenes/events/ranking/EventRankingPresenter.h"
#include "client/scenes/events/sandbox/SandboxPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/wire/MessagePack.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidRewardMasters.h"
#include "tests/shared/TableTest.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

/// The rankings of the bingo, which runs for the third day.
class EventRankingTest : public GameFixture {
  protected:
    static constexpr int Main = 1, Daily = 2;

    static EventMaster::Row Bingo() { return EventMaster::Get(1); }
    // The rank comes first here but the points come first in EventRank, so Own(2, 100) becomes
    // {100, 2, profile}.
    static EventRank Own(int rank, int points) { return {points, rank, Player::Data()->Profile}; }

    // Returns once the presenter has appeared, so it suits only tests in which the load succeeds;
    // answers have to be registered before the call.
    void Load(int aggregationId = 0) {
        EventRankingPresenter::Load(Bingo(), aggregationId);
        WaitFor<EventRankingPresenter>();
    }
};

TEST_F(EventRankingTest, DaysAreCountedByTheirNumbersAndNotByTheirRankings) {
    OverrideRows<EventAggregationBaseMaster>(
        R"({"Id": 9002, "EventId": 1, "AggregationType": "DailyAddPoint", "PointTypeName": "Other"})");
    EventRankings rankings;
    // The main ranking gets day 0 alone, while both daily aggregations get days 1 to 3. That makes
    // six daily rankings for three days, so a screen that counted rankings would arrive at 6
    // instead of 3.
    for (const int aggregation : {Main, Daily, 9002})
        for (int day = aggregation == Main ? 0 : 1; day <= (aggregation == Main ? 0 : 3); ++day)
            rankings[{aggregation, day}].AroundMeRankings = {Own(day + 1, 100 * day)};
    AnswerCall("GetRankingsAsync", ToMessagePack(rankings));
    Load(Daily);
    // The screen opens on day 3, and "Change" stays disabled while that same day is chosen. Typing
    // 12 is cut to 3, the last day; typing 2 names another day and enables the button.
    Do({"expect Displaying Day 3", "tap \"Change day\"", "disabled Popup/\"Change\"", "tap Popup/InputField",
        "key SelectAll", "type 12", "key Enter", "expect Popup/InputField/\"3\"", "tap Popup/InputField",
        "key SelectAll", "type 2", "key Enter", "enabled Popup/\"Change\"", "tap Popup/\"Change\"",
        "expect Displaying Day 2"});
}

TEST_F(EventRankingTest, ThePlayerReturnsToTheSamePageAndTab) {
    EventRankings rankings; // without borders
    // With nothing but AroundMeRankings filled, the "Border" tab has no rows. Its empty text later
    // tells that this tab, and not the first one, is open again.
    rankings[{Main, 0}].AroundMeRankings = {Own(1, 100)};
    rankings[{Daily, 1}].AroundMeRankings = {Own(1, 100)};
    AnswerCall("GetRankingsAsync", ToMessagePack(rankings));
    Load();
    Do({"tap RightArrow", "expect Displaying Day 1", "tap \"Border\"", "expect There is no ranking information."});
    // Another scene has to cover the ranking, so that BackAsync really rebuilds or reveals it with
    // the page and tab left behind.
    Open<SandboxPresenter>();
    Run(SceneManager::BackAsync());
    Do({"expect Displaying Day 1", "expect There is no ranking information."});
}

TEST_F(EventRankingTest, NamesAreShownAsTheyWereWritten) {
    // These names would come out changed if they were read as rich text or as a format string. The
    // last but one holds a backslash followed by an n, not a line break.
    const std::vector<std::string> names = {"<size=99>Al", "O'Hara; --", "</noparse>", "{0} & \\n", "WWWWWWWWWWWW"};
    EventRankings rankings;
    for (const std::string& name : names) {
        // Each row needs its own copy of the profile. Writing the nickname into the shared one
        // would give all rows the last name.
        auto profile = std::make_shared<UserProfile>(*Player::Data()->Profile);
        profile->Nickname = name;
        auto& rows = rankings[{Main, 0}].AroundMeRankings;
        // The size is read before the row is added, so the ranks run from 1 to 5.
        rows.push_back({100, int(rows.size()) + 1, profile});
    }
    AnswerCall("GetRankingsAsync", ToMessagePack(rankings));
    Load();
    for (const std::string& name : names)
        Do({"expect \"" + name + "\""});
}

TEST_F(EventRankingTest, ARefusedCallLeavesThePreviousScreen) {
    Open<HomePresenter>();
    FailCall("GetRankingsAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("ConditionNotSatisfied");
    // The presenter is called directly because the fixture's Load would wait for a ranking screen
    // that does not come after the refusal.
    EventRankingPresenter::Load(Bingo(), 0);
    RunUntil([] { return !PopupTexts().empty(); });
    EXPECT_TRUE(IsShown<HomePresenter>());
}

TEST_F(EventRankingTest, DuringTheCountThePlayerIsAskedToWaitForTheResults) {
    Load();
    ExpectError("TermsNotValid");
    // The clock moves past the close of reception while the ranking is open. The error is
    // announced beforehand because the refusal follows from this change.
    SetTime(Bingo()->ReceptionCloseDate.AddHours(1));
    Answer("Please wait for the result announcement.", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(EventRankingTest, ABossListsThoseWhoPassedItsLines) {
    OverrideRows<RaidBossMaster>(R"({"Id": 40, "EventId": 4, "Name": "Kraken", "Hp": 1000})");
    // AggregationId repeats the boss id 40, and the bonus id 7 is the one that the user entry
    // below refers to.
    OverrideRows<RaidBossHpBonusMaster>(R"({"Id": 7, "AggregationId": 40, "Hp": 500, "Name": "Half way"})");
    RaidRankingData ranking;
    ranking.HpBonusUsers = {{7, Player::Data()->Profile, DateTime(2026, 3, 4).AddHours(5)}};
    AnswerCall("IEventRaidService/GetRankingAsync", ToMessagePack(ranking));
    EventRankingPresenter::LoadRaid({.BossId = 40, .Number = 2});
    WaitFor<EventRankingPresenter>();
    // The answer holds bonus users but no ranks, hence the first text. Midnight plus 5 hours is
    // displayed as 05:00.
    Do({"expect You have not participated in the ranking.", "tap \"Line Break Bonus\"", "expect Half way",
        "expect 03/04 05:00"});
}

/// The rave 72 is the second one of season 5, and 71 the first; season 4 had one.
class RaveRankingTest : public TableTest {
  protected:
    // Season points hang on the first rave of a season: 610 on event 61 and 710 on event 71. Event
    // 72 has just its main and shift aggregations, so its season page must be found through event
    // 71.
    RaveRankingTest() {
        Fill<EventMaster>(R"([{"Id": 61}, {"Id": 71}, {"Id": 72}])");
        Fill<EventRaveSeasonMaster>(
            R"([{"SeasonId": 4, "EventId": 61}, {"SeasonId": 5, "EventId": 71}, {"SeasonId": 5, "EventId": 72}])");
        Fill<EventAggregationBaseMaster>(R"([
            {"Id": 610, "EventId": 61, "AggregationType": "RaveSeasonPoint"},
            {"Id": 710, "EventId": 71, "AggregationType": "RaveSeasonPoint"},
            {"Id": 720, "EventId": 72, "AggregationType": "MainAddPoint"},
            {"Id": 721, "EventId": 72, "AggregationType": "RaveShiftPoint"}])");
        ranking.EventRanking.first = 720;
        ranking.ShiftRanking[{721, 1}].TopRankings = {{.Point = 5, .Rank = 1}};
        ranking.BeforeSplitRanking.first = 4;
    }

    // Reduces the pages to aggregation and season, in the generator's order; pages outside the
    // season rankings carry season 0.
    std::vector<std::pair<int, int>> GetPages(int eventId = 72) const {
        std::vector<std::pair<int, int>> pages;
        for (const auto& page : EventRankingCarouselGenerator::GetRaveEventCarouselCellDataList({}, ranking, eventId))
            pages.emplace_back(page.AggregationId, page.RaveSeasonId);
        return pages;
    }

    EventRaveRanking ranking;
};

TEST_F(RaveRankingTest, ASeasonCountsInItsFirstRave) {
    using testing::ElementsAre, testing::Pair;
    EXPECT_THAT(GetPages(), ElementsAre(Pair(721, 0), Pair(720, 0), Pair(610, 4))) << "no split was reported";
    // An empty split ranking is enough: its presence alone adds the page of season 5, with
    // aggregation 710 from event 71.
    ranking.SplitRanking.emplace();
    EXPECT_THAT(GetPages(), ElementsAre(Pair(721, 0), Pair(720, 0), Pair(710, 5), Pair(610, 4)));
    // The split is still set, but event 99 has no row in the season table, so the page of the
    // current season drops out and season 4 remains.
    EXPECT_THAT(GetPages(99), ElementsAre(Pair(721, 0), Pair(720, 0), Pair(610, 4))) << "it has no season";
}

TEST_F(RaveRankingTest, PointsArePeople) {
    const auto pages = EventRankingCarouselGenerator::GetRaveEventCarouselCellDataList({}, ranking, 72);
    // Page 0 is the shift ranking 721, whose single row has 5 points.
    EXPECT_EQ(pages.at(0).RankingDataLists.at("TOP20")[0].OverwritePointText, "5 people");
}

} // namespace
} // namespace Zav
