/*
 * Tests the raid event: choosing a boss, the rewards for local points, the special boss with its
 * announcement, and the live against it with a deck of 16 cards. RaidTest works on the sample's
 * own raid and replaces single server answers or moves the clock. RaidAllStarTest swaps in small
 * tables with one event and one boss, and plays a real live with the song of LiveFixture. Several
 * tests check that a raid that is over leads the player home or leaves the open screen usable.
 */
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/LiveStartRaidAllStarInfo.h"
#include "client/data/player/Player.h"
#include "client/data/saves/EventSpecificSelectSaveData.h"
#include "client/data/saves/RaidBossSelectSaveData.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "client/scenes/events/raid/RaidAllStarUnitDeckSelectPresenter.h"
#include "client/scenes/events/raid/RaidBossLocalPointListPresenter.h"
#include "client/scenes/events/raid/RaidBossLocalPointRewardsPresenter.h"
#include "client/scenes/events/raid/RaidBossSelectPresenter.h"
#include "client/scenes/events/raid/RaidLocalPoints.h"
#include "client/scenes/events/raid/RaidSpecialBossSelectPresenter.h"
#include "client/scenes/events/raid/RaidSpecialCautionPopup.h"
#include "client/scenes/events/rewards/EventRewardsPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/wire/MessagePack.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "tests/support/LiveFixture.h"

namespace Zav {
namespace {

/// The sample's raid on its third day.
class RaidTest : public GameFixture {
  protected:
    static constexpr int Maureen = 41, Porter = 42, Sid = 43, KindWords = 4101;

    void SetUp() override {
        GameFixture::SetUp();
        raid = EventMaster::Get(4);
        SetTime(raid->StartDate.AddDays(2));
        SetStock(KindWords, 0); // the special boss is not announced
    }
    RaidBossSelectPresenter& OpenBosses() {
        return Open<RaidBossSelectPresenter>([this](RaidBossSelectPresenter& screen) {
            // The subscription comes before InitializeAsync, so the selection made while the
            // screen opens is recorded too. The list grows over several openings, which is why
            // later checks look at its last entry.
            screen.OnSelect().Subscribe([this](int id) { selected.push_back(id); }).AddTo(screen);
            return screen.InitializeAsync(raid, false);
        });
    }

    EventMaster::Row raid;
    std::vector<int> selected;
};

TEST_F(RaidTest, TheBossChosenLastIsSelectedAgain) {
    OpenBosses();
    // Opening selects the first boss exactly once. This selection by the screen must not be stored
    // as the player's choice.
    EXPECT_EQ(selected, std::vector{Maureen});
    EXPECT_EQ(RaidBossSelectSaveData::Load().SelectRoomId, 0) << "the player has chosen nothing";
    Do({"tap BossNumber#3"});
    EXPECT_EQ(selected.back(), Sid);
    OpenBosses();
    EXPECT_EQ(selected.back(), Sid);
    Do({"tap JoinButton", "wait SingleMusicSelect", "expect Sideways Sid"});
}

TEST_F(RaidTest, WithoutABossThereIsNothingToJoin) {
    // A default response has no bosses in it.
    AnswerCall("IEventRaidService/GetActiveBossesAsync", ToMessagePack(RaidActiveBossesResponse()));
    OpenBosses();
    Do({"expect Nobody has come up", "disabled JoinButton"});
}

TEST_F(RaidTest, WhenTheEventIsOverThePlayerIsLedHome) {
    Open<HomePresenter>();
    FailCall("IEventRaidService/GetActiveBossesAsync", ApiStatusCode::TermsNotValid, 1);
    // The scene is loaded without waiting for it, since the boss screen never becomes ready here:
    // the refused call brings a popup and then the home screen.
    SceneManager::LoadSceneAsync<RaidBossSelectPresenter>([this](auto& screen) {
        return screen.InitializeAsync(raid, false);
    }).Forget();
    Answer("The event has ended.", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(RaidTest, TheSpecialBossLeadsHomeWhenTheRaidIsClosed) {
    Open<HomePresenter>();
    // No call is made to fail here; moving the clock past the close is enough to turn the player
    // away.
    SetTime(raid->ReceptionCloseDate.AddHours(1));
    SceneManager::LoadSceneAsync<RaidSpecialBossSelectPresenter>([this](auto& screen) {
        return screen.InitializeAsync(raid);
    }).Forget();
    Answer("The event has ended.", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(RaidTest, TheArrowsSkipBossesWithoutPoints) {
    // Without bosses in its group the Porter has no rewards, although the answer below gives him 5
    // points. The right arrow must therefore go from Maureen straight to Sid and find nothing
    // after him.
    OverrideRows<RaidBossLocalPointGroupMaster>(R"({"GroupId": 421, "BossIds": []})"); // the Porter's
    // Both openings share this context, which remembers the boss shown last. That is why the
    // second one starts with Sid and not with Maureen.
    const auto context = std::make_shared<RaidBossLocalPointRewardsPresenter::Context>();
    const auto open = [=, this](RaidBossLocalPointRewardsPresenter& screen) {
        return screen.InitializeAsync(raid, context);
    };
    AnswerCall("IEventRaidService/GetBossLocalPointsAsync",
               ToMessagePack(OrderedMap<int, int>{{Sid, 2000}, {Porter, 5}}));
    Open<RaidBossLocalPointRewardsPresenter>(open);
    Do({"expect Deep Maureen", "disabled LeftArrow", "tap RightArrow", "expect Sideways Sid", "disabled RightArrow"});
    Do({"expect \"2,000/10,000\"", "expect Wet Hat", "expect \"5,000 points\""});
    Open<RaidBossLocalPointRewardsPresenter>(open);
    Do({"expect Sideways Sid"}); // as after the way back
}

TEST_F(RaidTest, TheRewardsForAllBossesCountWhatWasEarnedMeanwhile) {
    // Each of the three bosses gets the same points. The screen must show 500 and not their sum of
    // 1,500, so the later 1,500 can come only from the second answer.
    const auto earn = [this](int points) {
        StopFailing();
        AnswerCall("IEventRaidService/GetBossLocalPointsAsync",
                   ToMessagePack(OrderedMap<int, int>{{Maureen, points}, {Porter, points}, {Sid, points}}));
    };
    earn(500);
    Open<RaidBossLocalPointListPresenter>(
        [this](RaidBossLocalPointListPresenter& screen) { return screen.InitializeAsync(raid); });
    Do({"tap CheckRewardButton", "wait RaidAllBossLocalPointRewards", "expect \"500/\""});
    // Another screen is put on top so that going back shows the rewards again, now with the points
    // earned in between.
    Run(SceneManager::LoadSceneAsync<LiveModeSelectPresenter>());
    earn(1500);
    Run(SceneManager::BackAsync());
    Do({"wait RaidAllBossLocalPointRewards", "expect \"1,500/\""});
}

TEST_F(RaidTest, TheRewardsOfTheSpecialBossStayWhenAnotherComesAndWhenTheRaidCloses) {
    Open<RaidSpecialBossSelectPresenter>(
        [this](RaidSpecialBossSelectPresenter& screen) { return screen.InitializeAsync(raid); });
    Do({"tap BonusViewButton", "expect One Eyebrow Up"});
    WaitFor<EventRewardsPresenter>();
    // The clock moves to the fifth day and the scene is reloaded by hand; it must keep the rewards
    // of the boss it was opened for.
    SetTime(raid->StartDate.AddDays(4));
    Run(SceneManager::ReloadActiveSceneAsync());
    Do({"expect One Eyebrow Up"});
    // The pointer is used to see when this instance is destroyed. The text alone could still be
    // read from the old screen, so the test waits until that one is gone and loading is over.
    const Ptr<EventRewardsPresenter> shown = WaitFor<EventRewardsPresenter>();
    SetTime(raid->ReceptionCloseDate.AddHours(1));
    RunUntil([&] { return !shown && !SceneManager::IsLoading(); });
    Do({"expect One Eyebrow Up"});
}

TEST_F(RaidTest, TheSpecialBossIsAnnouncedWhenThePointsBecomeEnough) {
    const auto isAnnounced = [this] {
        // The check finishes by itself when there is nothing to announce. If it is still open
        // after 60 frames, its popup is waiting for an answer and has to be closed before the next
        // step.
        const auto check = RaidSpecialCautionPopup::ShowConfirmAsync(raid);
        RunFrames(60);
        if (check.IsDone())
            return false;
        Answer("Raise the gauge", "Close");
        return true;
    };
    Open<HomePresenter>();
    // The announcement comes when the stock rises to the limit and not while it stays above: 20 is
    // too few, 30 announces, 45 is already known, 15 falls below and makes it ready again, and 60
    // announces once more.
    const struct {
        int held;
        bool isAnnounced;
    } steps[] = {{20, false}, {30, true}, {45, false}, {15, false}, {60, true}};
    for (const auto& step : steps) {
        SetStock(KindWords, step.held);
        EXPECT_EQ(isAnnounced(), step.isAnnounced) << step.held;
    }
}

TEST_F(RaidTest, TheChosenBossCountsForTheDeckScreens) {
    // Nothing has been stored yet, so the first boss is the default.
    EXPECT_EQ(GetSelectedRaidBoss(raid->Id)->Id, Maureen);
    EventSpecificSelectSaveData record;
    record.AggregationId = Porter;
    record.Save();
    EXPECT_EQ(GetSelectedRaidBoss(raid->Id)->Id, Porter);
    // Each of these ids replaces the Porter's in the record, so the answer must fall back to
    // Maureen and not to the choice before.
    for (const int other : {49, 3101}) { // a boss with another one's pictures, and a set list
        record.AggregationId = other;
        record.Save();
        EXPECT_EQ(GetSelectedRaidBoss(raid->Id)->Id, Maureen);
    }
    // After the close there is no selected boss even with a record, so callers have to expect
    // null.
    SetTime(raid->ReceptionCloseDate.AddHours(1));
    EXPECT_EQ(GetSelectedRaidBoss(raid->Id), nullptr);
}

/// A special boss that is met with 16 cards.
class RaidAllStarTest : public LiveFixture {
  protected:
    // The tables are replaced in the constructor, which GoogleTest runs before SetUp, so they are
    // in place when the fixture sets itself up. In the format strings doubled braces become single
    // ones and {0} takes the value of Always.
    RaidAllStarTest() {
        ReplaceTable<EventMaster>(Format(R"([{{"Id": 4, "Name": "Raid", "Type": "Raid", "StockId": 4101,
            "StockAmountPerUse": 30, "ReceptionCloseDate": 3155378975999999999,
            "ResultAnnouncementDate": 3155378975999999999, {0}}}])",
                                         Always));
        ReplaceTable<RaidBossMaster>(
            Format(R"([{{"Id": 48, "EventId": 4, "Name": "Captain", "Hp": 1000000, {0}}}])", Always));
        OverrideRows<RaidSpecialBossMaster>(R"({"Id": 41, "BossIds": [48], "RaidType": "AllStarRaid"})");
    }

    /// For the fixture's song, which is short.
    void OpenDeck() {
        // Fills in what the screens before the deck would have set, so the test can start here.
        // RaidAllStarInfo is built from RaidBossMaster and has to come after it.
        startInfo->IsRehearsal = false;
        startInfo->WayBack = {&ClassOf<RaidSpecialBossSelectPresenter>(), DefinedGameTextType::AgainChallenge};
        startInfo->RaidBossMaster = RaidBossMaster::Get(48);
        startInfo->RaidAllStarInfo = std::make_shared<LiveStartRaidAllStarInfo>(startInfo->RaidBossMaster);
        Load<RaidAllStarUnitDeckSelectPresenter>();
    }
};

TEST_F(RaidAllStarTest, AnAllStarLiveLeadsBackToTheBoss) {
    // Enough for two challenges at 30 each. The one live played below has to leave 30.
    SetStock(4101, 60);
    Open<RaidSpecialBossSelectPresenter>(
        [](RaidSpecialBossSelectPresenter& screen) { return screen.InitializeAsync(EventMaster::Get(4)); });
    Do({"tap ChallengeButton", "wait RaidAllStarMusicSelect", "absent DifficultySelector/Vantic", "tap DecideButton",
        "wait RaidAllStarUnitDeckSelect"});
    Do({"tap Slots/A/Icon", "wait RaidAllStarDeckCardSelect", "tap DecideButton"}); // no choice empties the slot
    WaitFor<RaidAllStarUnitDeckSelectPresenter>();

    // The walk through the screens above has shown the way and emptied the first slot. The live
    // itself is played from a new start with the fixture's short song.
    OpenDeck();
    // The cards arrive after the screen has begun to load, so the ids are read only when they are
    // there. The 0 at the front is the slot emptied earlier.
    RunUntil([this] { return startInfo->RaidAllStarInfo->HasCards(); });
    WaitFor<RaidAllStarUnitDeckSelectPresenter>();
    EXPECT_EQ(startInfo->RaidAllStarInfo->GetCardIds().front(), 0) << "the deck was stored";
    Do({"tap Start", "tap BluetoothToggle", "tap PreLiveOptionView/OkButton"});
    WaitFor<LiveResultScoreGaugePresenter>();
    EXPECT_EQ(startInfo->SoundOutputDeviceType, SoundOutputDeviceType::BluetoothDevice);
    EXPECT_EQ(Player::GetStockNum(4101), 30);
    // A clear may be noted for the chart exactly when the live left a record, whichever way it
    // ended.
    EXPECT_EQ(Player::Data()->ChartClearInfos.contains(Chart), GetRecord() != nullptr);
    Do({"tap Next", "dismiss Popup/\"Close\" or Popup/\"OK\" or \"Next\" until \"Try again\"", "tap \"Try again\"",
        "wait RaidSpecialBossSelect"});
}

TEST_F(RaidAllStarTest, WhenTheEventIsOverThePlayerIsLedHome) {
    SetStock(4101, 60);
    ExpectError("IEventRaidService/GetRaidAllStarDeckContentAsync");
    ExpectError("IEventRaidService/StartRaidAllStarSoloLiveAsync");
    // Just the first request for the deck fails. The second OpenDeck can then load normally, and
    // the refusal comes at the start of the live instead.
    FailCall("IEventRaidService/GetRaidAllStarDeckContentAsync", ApiStatusCode::TermsNotValid, 1);
    OpenDeck();
    Answer("The event has ended.", "OK");
    WaitFor<HomePresenter>();

    OpenDeck();
    WaitFor<RaidAllStarUnitDeckSelectPresenter>();
    FailCall("IEventRaidService/StartRaidAllStarSoloLiveAsync", ApiStatusCode::TermsNotValid, 1);
    Do({"tap Start", "tap PreLiveOptionView/OkButton"});
    Answer("The event has ended.", "OK");
    WaitFor<HomePresenter>();
}

} // namespace
} // namespace Zav
