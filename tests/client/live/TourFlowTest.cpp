/*
 * Drives tours through their screens, from the map to the results and back, against a local server
 * whose clock and replies the tests control. The fixture installs the master rows in its
 * constructor; a test may then override single columns, and does so before it opens a screen or
 * calls the service. OpenTour leads to the map, Play starts the block that is due, and the steps
 * given to Do name texts and screens in the order in which they must appear. Where SetTime moves
 * the clock under an open screen, the screen has to follow by itself.
 */
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/wire/MessagePack.h"
#include "localserver/game/Player.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/services/IQuestService.h"
#include "tests/support/LiveFixture.h"

namespace Zav {
namespace {

/// A tour of two blocks with the short song, which nobody plays: the first asks for nothing, the second for a score.
class TourFlowTest : public LiveFixture {
  protected:
    static constexpr int Tour = 91;

    // The rows write 91 as a literal, which has to agree with Tour. Format needs doubled braces
    // for those of the JSON and puts Always in for {0}; the block rows below are not formatted and
    // so have single ones.
    TourFlowTest() {
        ReplaceTable<QuestMapMaster>(Format(
            R"({{"Id": 91, "Name": "Tour", "MaxPlayableCount": 5, "BackgroundPrefabFileName": "QuestMap001", {0}}})",
            Always));
        // The 9000000 points are out of reach of the live played here, so the second block stays
        // due however often it is tried.
        ReplaceTable<QuestBlockMaster>(R"(
            {"Id": 911, "MapId": 91, "Order": 1, "Name": "First", "ChartId": 9900014, "ConditionType": "Hp"},
            {"Id": 912, "MapId": 91, "Order": 2, "Name": "Second", "ChartId": 9900014, "ConditionType": "Score",
             "ConditionValue": 9000000})");
        AddPicture("ondemand/quest/banner_091.png");
    }
    // The load is not awaited, because popups may cover the map; they are closed until "Start" can
    // be reached.
    void OpenTour() {
        QuestMapPresenter::LoadAsync(QuestMapMaster::Get(Tour)).Forget();
        Do({"dismiss \"Close\" until \"Start\""});
    }
    void Play() { Do({"tap \"Start\"", "tap PreLiveOptionView/OkButton"}); }
};

TEST_F(TourFlowTest, EveryLiveLeadsBackToItsTour) {
    OpenTour();
    // The 1 makes a single call fail, so the Play after the popup gets through.
    FailCall("StartAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("IQuestService/StartAsync: status 121");
    Play();
    Do({"tap Popup/ButtonElement", "expect First", "enabled StartButton"});

    Repeat(3); // chosen for another live, which was not started
    Play();
    Do({"wait LiveResultScoreGauge", "tap Next", "wait LiveResultScore", "dismiss Popup/\"No\" until \"Next\"",
        "tap Next", "wait QuestMap", "expect Second"});

    // A live that misses the score leads straight to the map, with no results to tap through. Five
    // plays are allowed, so the button is enabled again.
    Play();
    Do({"wait QuestLive", "wait QuestMap", "expect Second", "enabled StartButton"});
}

TEST_F(TourFlowTest, TheNextDayBringsNewPlays) {
    // One play uses up the day's count, so Recovery appears after the first live. A day later the
    // count is back while the progress is kept: Second is still due.
    OverrideRows<QuestMapMaster>(
        R"({"Id": 91, "MaxPlayableCount": 1, "RecoveryStockId": 1, "RecoveryStockAmount": 50})");
    OpenTour();
    Play();
    Do({"wait LiveResultScoreGauge", "tap Next", "wait LiveResultScore", "dismiss Popup/\"No\" until \"Next\"",
        "tap Next", "wait QuestMap", "expect Second", "wait Recovery"});
    SetTime(DateTimeHelper::Now().AddDays(1));
    Do({"absent Recovery", "expect Second", "enabled StartButton"});
}

TEST_F(TourFlowTest, AStartGoesOnWhenANewDayBeginsMeanwhile) {
    OpenTour();
    Do({"tap \"Start\"", "wait PreLiveOptionView", "pause 1"});
    SetTime(DateTimeHelper::Now().AddDays(1));
    Do({"pause 1", "tap PreLiveOptionView/OkButton", "wait QuestLive"});
}

TEST_F(TourFlowTest, TheStartButtonFollowsTheTermsOfSongAndTour) {
    // The terms overlap from minute 5 to minute 10: at 0 the song is not out, at 5 both hold, at
    // 11 the tour is over. The map stays open throughout.
    const DateTime now = DateTimeHelper::Now(), release = now.AddMinutes(5), end = now.AddMinutes(10);
    OverrideRows<QuestMapMaster>(Format(R"({{"Id": 91, "EndDate": {0}}})", end.Ticks()));
    OverrideRows<MusicMaster>(Format(R"({{"Id": {0}, "StartDate": {1}}})", Song, release.Ticks()));
    OpenTour();
    Do({"disabled StartButton"});
    SetTime(release);
    Do({"enabled StartButton"});
    SetTime(end.AddMinutes(1));
    Do({"disabled StartButton"});
}

TEST_F(TourFlowTest, ATourThatHasEndedIsShownOnTheWayBackOnly) {
    const DateTime end = DateTimeHelper::Now().AddMinutes(5);
    OverrideRows<QuestMapMaster>(Format(R"({{"Id": 91, "EndDate": {0}}})", end.Ticks()));
    OpenTour();
    // Another screen on top gives BackAsync a map to return to after the end.
    Open<CardTopPresenter>();
    SetTime(end.AddMinutes(1));
    Run(SceneManager::BackAsync());
    WaitFor<QuestMapPresenter>(); // the tour that the player saw last
    QuestMapPresenter::LoadAsync(QuestMapMaster::Get(Tour)).Forget();
    Answer("out of period", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(TourFlowTest, ASongWhoseFreeDaysEndDuringTheLiveStillPays) {
    const DateTime now = DateTimeHelper::Now();
    OverrideRows<QuestMapMaster>(R"({"Id": 91, "EnableMusicSelect": true})");
    OverrideRows<QuestBlockMaster>(R"({"Id": 911, "ChartId": 0})");
    OverrideRows<MusicMaster>(
        Format(R"({{"Id": {0}, "IsLimitedUnlock": true, "FreeStartDate": 0, "FreeEndDate": {1}}})", Song,
               now.AddMinutes(1).Ticks()));
    // The player does not own the song and may play it just while it is free, until minute 1. The
    // start falls before that, the finish at minute 3 after it.
    EditPlayer([](LocalServer::Player& player) { player.data.Musics().erase(Song); });
    const auto service = ApiClient::Create<IQuestService>();
    LiveFinishRequest result;
    result.PlayIdx = Run(service.StartAsync(911, false, 0));
    // The first block names no ConditionValue, so one point of Hp clears it, and ClearedOrder
    // becomes its Order, 1.
    result.ScoreData.Hp = 1;
    SetTime(now.AddMinutes(3));
    Run(service.FinishAsync(result, Chart, Player::Data()->MainDeckId));
    EXPECT_EQ(Run(service.GetStatusAsync()).front().ClearedOrder, 1);
}

TEST_F(TourFlowTest, APlayThatCannotBeBoughtIsNotPaid) {
    OverrideRows<QuestMapMaster>(
        R"({"Id": 91, "MaxPlayableCount": 1, "RecoveryStockId": 1, "RecoveryStockAmount": 50})");
    SetStock(StockMaster::DiamondIds.front(), 100);
    AnswerCall("IQuestService/GetStatusAsync", ToMessagePack(std::vector{QuestMapStatus{.Id = Tour}})); // no plays left
    OpenTour();
    // LimitExceed leads on to the options, whereas ConditionNotSatisfied further down sends the
    // player home. Neither may take the price of 50 from the stock.
    FailCall("IQuestService/RecoveryAsync", ApiStatusCode::LimitExceed, 1); // it was bought before
    Do({"tap \"Start\"", "tap \"Restore\""});
    Answer("already recovered", "OK");
    Do({"wait PreLiveOptionView/OkButton"});

    OpenTour();
    FailCall("IQuestService/RecoveryAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    Do({"tap \"Start\"", "tap \"Restore\"", "tap Popup/ButtonElement"});
    WaitFor<HomePresenter>();
    EXPECT_EQ(AskServer().Stocks().at(StockMaster::DiamondIds.front()), 100);
}

} // namespace
} // namespace Zav
