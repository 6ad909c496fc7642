/*
 * Leads the player through the lounge where decks and opponents are chosen, and checks refusals,
 * shift changes, the end of the event and deck edits. SetUp puts the clock in the middle of a
 * shift; tests then move it or make a server call fail, and answer the popups that follow in
 * order. Failures are prepared right before the action they are meant for. What the screen says is
 * compared with the saved choice, the local decks, the server's rave points or the number of
 * calls.
 */
#include "client/data/saves/EventRaveSaveData.h"
#include "client/data/saves/RaveSaveData.h"
#include "client/data/saves/RaveTierRankupSaveData.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/deck/EventRaveDeckSelectPresenter.h"
#include "client/scenes/events/rave/deck/EventRaveOpponentSelect.h"
#include "client/scenes/events/rave/deck/RaveDeckCardSelectPresenter.h"
#include "client/scenes/events/rave/map/EventRaveMapPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "localserver/game/Player.h"
#include "tests/support/GameFixture.h"

using namespace Zav;

namespace {

constexpr int FirstClub = 7, ThirdClub = 9;

/// The third shift of the rave. The player has read the explanations.
class RaveLoungeTest : public GameFixture {
  protected:
    // A setup that is passed in replaces the whole default, including its event name.
    explicit RaveLoungeTest(GameSetup setup = {.event = "rave"}) : GameFixture(setup) {}

    void SetUp() override {
        GameFixture::SetUp();
        rave = EventMaster::Get(7);
        // Shifts last a day here, so 2.5 days is the middle of the third one and 3.5 days the
        // middle of the fourth, with 12 hours left.
        SetTime(rave->StartDate.AddDays(2.5));
        EventRaveSaveData::Load().SetDisplayed(SceneGroupTipsCategory::EventRave_RaveDeckSelect_Tips);
    }
    void OpenLounge() {
        Run(EventRaveDeckSelectPresenter::LoadAsync(rave));
        WaitFor<EventRaveDeckSelectPresenter>();
    }
    // Reads the points from the local server's player, so a change that exists only on the screen
    // would not count.
    int GetRavePoints() {
        int points = 0;
        EditPlayer([&](LocalServer::Player& player) { points = player.GetStamina(StaminaCategory::RavePoint); });
        return points;
    }

    EventMaster::Row rave;
};

// ---- battles

TEST(RavePredictionTest, OnlyClearDifferencesDecideATurn) {
    using enum RaveBattlePredict;
    using Scores = EventRaveOpponentSelect::Scores;
    constexpr int Hidden = EventRaveTurnExpectationScore::Hidden;
    // The pairs lie on both sides of the margin: 1100 against 1000 decides a turn, while 960 in
    // one of three values does not.
    const EventRaveTurnExpectationScore even{1000, 1000, 1000}, better{1100, 1100, 1100}, worse{900, 900, 900},
        nearly{960, 1000, 1000};
    struct Case {
        const char* what;
        Scores player, opponent;
        int partyCount;
        RaveBattlePredict expected;
    };
    // Half of the parties is enough: 2 better turns of 4 win and 1 worse turn of 2 loses, but 1 of
    // 3 leaves a draw. Hidden scores and missing decks give a draw, whereas a hidden opponent
    // means a loss even for the better side.
    for (const auto& [what, player, opponent, partyCount, expected] :
         {Case{"half of the turns", {better, better, even, even}, {even, even, even, even}, 4, Win},
          Case{"one each", {better, worse, even}, {even, even, even}, 3, Draw},
          Case{"nearly as good", {nearly}, {even}, 1, Draw}, Case{"one lost", {even, worse}, {even, even}, 2, Lose},
          Case{"less than half", {better, even, even}, {even, even, even}, 3, Draw},
          Case{"an opponent whose scores are hidden", {worse}, {{Hidden, Hidden, Hidden}}, 1, Draw},
          Case{"a hidden opponent", {better}, {{EventRaveTurnExpectationScore::HiddenOpponent, 0, 0}}, 1, Lose},
          Case{"a player without decks", {}, {even}, 1, Draw}})
        EXPECT_EQ(int(EventRaveOpponentSelect::Predict(player, opponent, partyCount)), int(expected)) << what;
}

TEST_F(RaveLoungeTest, WithoutRavePointsThePlayerMayRestoreSome) {
    EditPlayer([](LocalServer::Player& player) { player.SetStamina(StaminaCategory::RavePoint, 0); });
    OpenLounge();
    Do({"tap OpponentButton", "tap TargetDecisionButton", "wait StaminaRecoveryMethodSelectPopup",
        "tap Popup/\"Close\"", "enabled TargetDecisionButton"});
    // The popup has to come before the battle is requested, so the server must not have seen a
    // call.
    EXPECT_EQ(CountCalls("PlayRaveAsync"), 0);
}

TEST_F(RaveLoungeTest, ARefusedBattleCostsNothingAndCanBeTriedAgain) {
    OpenLounge();
    const int points = GetRavePoints();
    FailCall("PlayRaveAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("PlayRaveAsync");
    Do({"tap OpponentButton", "tap TargetDecisionButton"});
    Answer("Start RAVE", "OK");
    Answer("", "OK");
    Do({"tap TargetDecisionButton"});
    // The second attempt goes only as far as the question. Accepting would start a battle, and the
    // points could no longer be compared with those before the refusal.
    Answer("Start RAVE", "Cancel");
    EXPECT_EQ(GetRavePoints(), points);
}

TEST_F(RaveLoungeTest, ABattleAfterTheShiftLeadsToTheNextOne) {
    OpenLounge();
    // The status decides where the player ends up: ConditionNotSatisfied leaves the lounge open
    // for another try, while TermsNotValid is told as the end of the period and leads to the event
    // top.
    FailCall("PlayRaveAsync", ApiStatusCode::TermsNotValid, 1);
    ExpectError("PlayRaveAsync");
    Do({"tap OpponentButton", "tap TargetDecisionButton"});
    Answer("Start RAVE", "OK");
    Answer("The trend period has ended.", "OK");
    WaitFor<EventTopPresenter>();
}

// ---- shifts

TEST_F(RaveLoungeTest, TheNextShiftIsAnnouncedOnceAndOpensTheEventTop) {
    // With the event top beneath the lounge, both scenes could announce the new shift. The check
    // for an absent popup at the end ensures that one answer was enough.
    Run(EventTopPresenter::LoadAsync(rave));
    OpenLounge();
    SetTime(rave->StartDate.AddDays(3.5));
    Answer("The trend period has ended.", "Close");
    WaitFor<EventTopPresenter>();
    // Half a day of the new shift remains, so a moment later the countdown reads 11:59 and some
    // seconds.
    Do({"pause 2", "absent Popup", "expect 11:59:"});
}

TEST_F(RaveLoungeTest, TheEventTopFollowsTheShift) {
    Run(EventTopPresenter::LoadAsync(rave));
    WaitFor<EventTopPresenter>();
    Do({"pause 1"});
    SetTime(rave->StartDate.AddDays(3.5));
    Answer("The trend period has ended.", "Close");
    Do({"pause 2", "absent Popup", "expect 11:59:"});
}

TEST_F(RaveLoungeTest, TrendsThatCouldNotBeFetchedAreFetchedLater) {
    Run(EventTopPresenter::LoadAsync(rave));
    WaitFor<EventTopPresenter>();
    Do({"pause 1"});
    // One failure is prepared, before the clock moves, so that it meets the first fetch of the new
    // shift.
    FailCall("IEventService/GetInfoAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("GetInfoAsync");
    SetTime(rave->StartDate.AddDays(3.5));
    Answer("", "OK"); // the refusal
    // Nothing is tapped here: the scene has to repeat the fetch by itself, and the announcement
    // comes once that has worked.
    Do({"pause 20"});
    Answer("The trend period has ended.", "Close");
}

TEST_F(RaveLoungeTest, TheEndOfTheEventClosesTheLounge) {
    OpenLounge();
    SetTime(rave->ReceptionCloseDate.AddSeconds(10));
    Answer("The event has ended.", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(RaveLoungeTest, AfterTheEventTheMapReplacesItsTopAndLeadsBack) {
    // Home must lie beneath the event top. The map takes the place of the top, so going back from
    // it has to reach home and not the closed event.
    Run(SceneManager::LoadSceneAsync<HomePresenter>());
    Run(EventTopPresenter::LoadAsync(rave));
    WaitFor<EventTopPresenter>();
    SetTime(rave->ReceptionCloseDate.AddSeconds(10));
    WaitFor<EventRaveMapPresenter>();
    Do({"pause 2", "tap BackButton"});
    WaitFor<HomePresenter>();
}

TEST_F(RaveLoungeTest, ANewTierLeadsToItsClub) {
    EventRaveClubHelper::SetSelectClubId(FirstClub);
    // Stores Rookie as the last tier seen. The player's real tier is higher, and that difference
    // brings up the promotion.
    RaveTierRankupSaveData::Current().SaveTier(RAVEClubTierType::Rookie, rave->Id, rave->StartDate);
    Run(EventTopPresenter::LoadAsync(rave));
    Answer("Tier Promotion!", "To a new club");
    // The answer is handled over several frames, so the test waits for the stored club before it
    // looks at the screen.
    RunUntil([] { return RaveSelectClubSaveData::Current().SelectClubId() == ThirdClub; });
    Do({"expect SceneNameText/\"The Impatience\"", "pause 1", "absent Popup"});
}

// ---- decks

TEST_F(RaveLoungeTest, ASongThatCanNoLongerBePlayedLeavesTheDeck) {
    OpenLounge();
    const int song = RaveDeckHelper::GetDeckMusicFromClubId(FirstClub).front();
    // The doubled braces become single ones in Format. The song expires while the lounge is
    // already open, so its end has to be noticed at the tap.
    OverrideRows<MusicMaster>(Format(R"({{"Id": {0}, "EndDate": 1}})", song));
    Do({"tap OpponentButton"});
    Answer("Out-of-Play Period", "OK");
    Do({"disabled OpponentButton", "expect Each party needs"});
    // The slot stays in the list and holds 0, which counts as empty and keeps the opponent button
    // disabled.
    EXPECT_EQ(RaveDeckHelper::GetDeckMusicFromClubId(FirstClub).front(), 0);
}

TEST_F(RaveLoungeTest, ARefusedCardKeepsTheChoiceOpen) {
    OpenLounge();
    const int before = RaveDeckHelper::GetDeck(FirstClub).CardIds.front();
    FailCall("ModifyDeckAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    Do({"tap Decks/A/Cards/First"});
    WaitFor<RaveDeckCardSelectPresenter>();
    Do({"tap DecideButton"});
    Answer("", "OK");
    // After the refusal the local deck must still hold the old card, since the server did not
    // accept the change.
    EXPECT_TRUE(IsShown<RaveDeckCardSelectPresenter>());
    EXPECT_EQ(RaveDeckHelper::GetDeck(FirstClub).CardIds.front(), before);
    Do({"tap DecideButton"});
    WaitFor<EventRaveDeckSelectPresenter>();
    // The prepared failure was used up, so the same decision now passes and leaves the first slot
    // empty, which is stored as 0.
    EXPECT_EQ(RaveDeckHelper::GetDeck(FirstClub).CardIds.front(), 0);
}

struct NewcomerInRaveTest : RaveLoungeTest {
    NewcomerInRaveTest() : RaveLoungeTest({.account = GameSetup::Account::New}) {}
};

TEST_F(NewcomerInRaveTest, WhoHasNoRecordingIsSentToRecordOne) {
    OpenLounge();
    // Opening the lounge completes the tutorial even for a player without recordings. The count at
    // the end shows that this took one call and that the later popups added none.
    EXPECT_EQ(EventRaveSaveData::Load().GetTutorialPhase(), RaveTutorialPhase::Completed);
    Do({"disabled OpponentButton", "tap AutoSetDeckButton"});
    Answer("No recorded songs.", "Cancel");
    Do({"tap Decks/A/MusicSelectButton"});
    Answer("No recorded songs.", "Cancel");
    EXPECT_EQ(CountCalls("UpdateTutorialPhaseAsync"), 1);
}

} // namespace
