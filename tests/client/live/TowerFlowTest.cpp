/*
 * Plays a tower through its screens: floor, song, deck, live, results and back to the floors.
 * ChooseFloor ends at the deck, Play begins there, and LeaveResults returns to the list from which
 * ChooseFloor can start again, so the tests chain them in that order. The last two tests move the
 * clock while a screen is open or loading and expect the tower to open or close with it.
 */
#include "client/api/DateTimeHelper.h"
#include "client/data/options/AssistOption.h"
#include "client/data/player/Player.h"
#include "client/scenes/challenges/tower/TowerSelectPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "localserver/game/Player.h"
#include "tests/support/LiveFixture.h"

namespace Zav {
namespace {

/// A tower of two floors with the short song. Any score clears them.
class TowerFlowTest : public LiveFixture {
  protected:
    static constexpr int Tower = 91;

    TowerFlowTest() {
        ReplaceTable<TowerMaster>(Format(R"({{"Id": 91, "Name": "Tower", {0}}})", Always));
        ReplaceTable<TowerStageMaster>(Format(
            R"({{"TowerId": 91, "Order": 1, "Name": "Door", "TargetScore": 1, "MusicIds": [{0}], "RewardIds": [1]}},
               {{"TowerId": 91, "Order": 2, "Name": "Roof", "TargetScore": 1, "MusicIds": [{0}],
                 "RewardIds": [1]}})",
            Song));
        AddPicture("ondemand/Tower/Tower_banner_91.png");
    }
    // The server's player gets the song before a test opens a screen, as it is the only one that
    // the floors offer.
    void SetUp() override {
        LiveFixture::SetUp();
        EditPlayer([](LocalServer::Player& player) { player.data.Musics().insert(Song); });
    }
    void ChooseFloor(const std::string& name) {
        Do({"tap \"" + name + "\"", "wait TowerMusicSelect", "absent DifficultySelector/Vantic",
            "tap DetailWindow/DecideButton", "wait TowerDeckSelect"});
    }
    // The assist setting is shared state and is therefore set on each call. With true the live
    // plays itself and reaches the target of 1; with false it does not, and the floor stays
    // uncleared.
    void Play(bool isPlayed) {
        AssistOption::Current().IsFullAuto = isPlayed;
        Do({"tap Start", "tap PreLiveOptionView/OkButton"});
    }
    // The reward popup comes up on a first clear only, so popups are closed until "Next" is
    // reachable instead of expecting a fixed number.
    void LeaveResults() {
        Do({"wait LiveResultScoreGauge", "tap Next", "wait LiveResultScore", "dismiss Popup/\"Close\" until \"Next\"",
            "tap Next", "wait TowerStageSelect"});
    }
};

TEST_F(TowerFlowTest, EveryLiveLeadsBackToItsTower) {
    TowerSelectPresenter::LoadTowerAsync(TowerMaster::Get(Tower)).Forget();
    ChooseFloor("Door");
    FailCall("ITowerService/StartAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("ITowerService/StartAsync");
    Play(false);
    Do({"tap Popup/ButtonElement", "wait TowerDeckSelect"});

    Play(false);
    LeaveResults();
    EXPECT_FALSE(Player::Data()->ChartClearInfos.contains(Chart)) << "a tower keeps no records of charts";

    ChooseFloor("Door"); // which is still the highest
    Play(true);
    LeaveResults();
    ChooseFloor("Roof");
}

TEST_F(TowerFlowTest, AFloorAnnouncesItsRewardOnceAlsoFromADeckOnTheWayBack) {
    // The first turn leaves two decks for Door in the history and plays from the newer one. The
    // second goes back to the older, which was opened before the floor was cleared, and must not
    // announce the reward again.
    for (const bool isFirst : {true, false}) {
        if (isFirst) {
            TowerSelectPresenter::LoadTowerAsync(TowerMaster::Get(Tower)).Forget();
            ChooseFloor("Door");
            TowerSelectPresenter::LoadTowerAsync(TowerMaster::Get(Tower)).Forget();
            Do({"wait TowerStageSelect"});
            ChooseFloor("Door");
        } else {
            Do({"settle", "back", "wait TowerDeckSelect"});
        }
        Play(true);
        Do({"wait LiveResultScoreGauge", "tap Next", "wait LiveResultScore", "enabled Next",
            isFirst ? "tap Popup/\"Close\"" : "absent Door Clear Reward", "tap Next", "wait TowerStageSelect"});
    }
}

TEST_F(TowerFlowTest, OpenScreensFollowATowerThatOpensAndCloses) {
    // The tower is open from hour 1 to hour 3, and the clock visits hours 0, 2 and 4: before,
    // within and after.
    const DateTime now = DateTimeHelper::Now();
    OverrideRows<TowerMaster>(
        Format(R"({{"Id": 91, "StartDate": {0}, "EndDate": {1}}})", now.AddHours(1).Ticks(), now.AddHours(3).Ticks()));
    TowerSelectPresenter::LoadAsync().Forget();
    Do({"expect All towers are closed"});
    SetTime(now.AddHours(2));
    Do({"tap ListView/0", "expect Door"});
    SetTime(now.AddHours(4));
    Answer("The event has ended.", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(TowerFlowTest, ATowerThatClosesWhileItsScreenLoadsIsLeft) {
    const DateTime now = DateTimeHelper::Now();
    OverrideRows<TowerMaster>(Format(R"({{"Id": 91, "EndDate": {0}}})", now.AddHours(1).Ticks()));
    // No count is given, so the call fails until StopFailing. That has to come before "Retry", or
    // the same popup would return.
    FailCall("GetHighScoresAsync", RpcResponse::Unavailable);
    TowerSelectPresenter::LoadTowerAsync(TowerMaster::Get(Tower)).Forget();
    RunUntil([] { return !PopupTexts().empty(); });
    StopFailing();
    // The end passes while the load waits at the popup, so the tower was open when the load began
    // and is closed when it goes on.
    SetTime(now.AddHours(2));
    Answer("server cannot be reached", "Retry");
    Answer("The event has ended.", "OK");
    WaitFor<HomePresenter>();
}

} // namespace
} // namespace Zav
