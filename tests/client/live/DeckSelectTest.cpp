/*
 * Drives the deck selection screen as a player would, up to the start of a live or the message
 * that prevents it. The tests prepare player data or master tables, open the screen, tap controls
 * by name and answer popups, then look at startInfo, which is handed on to the live, and at the
 * voltage on the server. The player begins with 10 voltage and a live usually takes 1, so 9 stands
 * for one paid start and 10 for none. Changes made after OpenScreen show what is looked at again
 * later.
 */
#include "tests/client/live/DeckSelectTest.h"

#include "client/data/options/Option.h"
#include "client/live/flow/TrainingLivePresenter.h"
#include "client/live/prelive/PreLiveModule.h"
#include "client/live/prelive/PreLiveOptionView.h"
#include "client/live/prelive/eventstock/EventStockSelectPopup.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/live/stage/lane/PreviewNoteManager.h"
#include "client/scenes/title/TitlePresenter.h"
#include "engine/input/Touches.h"
#include "engine/sound/SoundDevice.h"
#include "engine/ui/Canvas.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/services/ICardService.h"

namespace Zav {
namespace {

TEST_F(DeckSelectTest, StartsALiveWithTheChosenDeckAndVoltage) {
    // Deck 2 is empty after SetUp and could not start a live. It gets the cards of deck 1 and is
    // saved through the service, so that the server knows them too.
    Deck& second = *Player::Edit().UserDecks[2];
    second.CardIds = Player::Data()->UserDecks.at(1)->MainCardIds();
    Run(ApiClient::Create<ICardService>().ModifyDeckContentAsync(second, false));
    OpenScreen();
    Do({"tap RightMoveArrow", "expect Deck 2", "tap AutoButton", "tap VoltageButton"});
    Scenes::Find<VoltageMultiplierSelectView>()->Slider().SetValue(3);
    Do({"expect Reward 3 x"});
    TapStart();
    WaitFor<SingleLivePresenter>();
    EXPECT_EQ(startInfo->DeckId, 2);
    EXPECT_EQ(startInfo->AssistStatus, 14);
    EXPECT_FALSE(startInfo->IsRehearsal);
    // A multiplier of 3 takes 10 - 3 = 7, and the result pays coins for the same three.
    EXPECT_EQ(GetServerVoltage(), 7);
    WaitFor<LiveResultScoreGaugePresenter>();
    EXPECT_EQ(Player::GetCoinNum(), 3 * CoinsPerVoltage);

    OpenScreen(); // all of it is remembered
    Do({"expect Deck 2", "expect Reward 3 x"});
}

TEST_F(DeckSelectTest, RetiringLeadsBackToIt) {
    OpenScreen();
    TapStart();
    PlayTo(0.1f);
    Do({"tap Overlay/PauseButton"});
    Answer("Retire", "Retire");
    Answer("OK", "OK");
    WaitFor<LiveDeckSelectPresenter>();
    EXPECT_TRUE(CanStart());
    // Coming back must not leave a second panel next to the new one.
    EXPECT_EQ(Scenes::FindAll<PreLiveModule>().size(), 1);
    // The voltage of a live that is given up is not returned: 10 - 1 = 9.
    EXPECT_EQ(GetVoltage(), 9);
}

TEST_F(DeckSelectTest, AScoreIsComparedWithTheBestOneAlsoIfThatWasReachedAfterTheChoice) {
    OpenScreen();
    // The best score changes while the screen is already open. A value remembered from the opening
    // would be out of date, and the result would announce a new best.
    Player::Edit().ChartClearInfos[Chart] = std::make_shared<ClearInfo>(ClearInfo{.SoloScore = 9'000'000});
    TapStart();
    WaitFor<LiveResultScoreGaugePresenter>();
    Do({"tap Next", "wait Buttons/Next", "absent New best", "expect \"9,000,000\""});
}

TEST_F(DeckSelectTest, ADeckWithAnEmptySlotStartsNothing) {
    OpenScreen();
    Do({"tap RightMoveArrow", "pause 0.5"});
    EXPECT_FALSE(CanStart());
    // Holds whether the practice button is hidden or shown without reacting.
    for (const auto& button : Scenes::FindAll<Button>())
        EXPECT_FALSE(button->Name() == "StartTrainingButton" && button->CanReact());
    Do({"tap LeftMoveArrow"});
    EXPECT_TRUE(CanStart());
}

TEST_F(DeckSelectTest, ASecondTapStartsNoSecondLiveHoweverLateItComes) {
    // With the options skipped, the panel's button starts the live itself, so a further click
    // could start another.
    Option::Current().IsSkipPreLiveOption = true;
    OpenScreen();
    const Ptr<Button> start = Panel().StartButton();
    // Clicks again each time the condition is asked, until the button is destroyed and the Ptr
    // turns false. This covers the time from the first tap to the change of scene.
    RunUntil([&] {
        if (start)
            start->Click();
        return !start;
    });
    WaitFor<SingleLivePresenter>();
    // One start leaves 9; a second one would leave 8.
    EXPECT_EQ(GetServerVoltage(), 9);
    EXPECT_EQ(startInfo->SoundOutputDeviceType, SoundOutputDeviceType::Auto);
}

TEST_F(DeckSelectTest, ADoubleClickOnStartStopsAtTheOptions) {
    OpenScreen();
    // The clicks go to a point on the screen instead of a named button, so the second one meets
    // whatever lies there by then. If no StartButton is found, value() throws.
    std::optional<Vector2> place;
    for (const auto& button : Scenes::FindAll<Button>())
        if (button->Name() == "StartButton") {
            const Rect area = button->gameObject().rect().Rect();
            // The button that confirms the options will lie there, too.
            place = Canvas::ToScreen(button->transform(), {area.Center().x, area.Min().y + 20});
        }
    const auto click = [&] {
        Touches::Press(1, place.value());
        RunFrames(3);
        Touches::Release(1);
    };
    click();
    RunUntil(IsShown<PreLiveOptionView>);
    // Ten frames after the sheet appears is still too soon. The second click must not confirm it,
    // so 60 frames later the sheet is open and nothing has been paid.
    RunFrames(10);
    click();
    RunFrames(60);
    EXPECT_TRUE(IsShown<PreLiveOptionView>());
    EXPECT_EQ(GetServerVoltage(), 10);
    click(); // after a moment it starts the live
    WaitFor<SingleLivePresenter>();
}

TEST_F(DeckSelectTest, APracticeCostsNothingAndLeavesNoMarkOnTheNextLive) {
    OpenScreen();
    Do({"tap StartTrainingButton"});
    Answer("Practice allows you", "Cancel");
    RunUntil(CanStart);
    Do({"tap StartTrainingButton"});
    Answer("Practice allows you", "OK");
    WaitFor<TrainingLivePresenter>();
    EXPECT_TRUE(startInfo->IsTraining && startInfo->IsRehearsal);
    EXPECT_EQ(GetServerVoltage(), 10);

    // Forget lets the exit run without waiting for it; the scene that follows is awaited instead.
    // It is this screen because SetUp names it as BackSceneType.
    Scenes::Find<LiveMainPresenter>()->ExitLive().Forget();
    WaitFor<LiveDeckSelectPresenter>();
    TapStart();
    WaitFor<SingleLivePresenter>();
    // The same startInfo serves both lives, so the marks of the practice have to be cleared by the
    // next start.
    EXPECT_FALSE(startInfo->IsTraining || startInfo->IsRehearsal);
}

// ---- the options before the live

TEST_F(DeckSelectTest, OptionsAreKeptByOkAndDroppedByCancel) {
    OpenScreen();
    // This round is left by back, so none of its three changes may survive. Mirror is checked once
    // more after the second round, which does not touch it.
    Do({"tap StartButton", "tap NoteSpeed/More", "tap MirrorToggle", "tap SkipToggle", "back"});
    RunUntil(CanStart);
    EXPECT_EQ(Option::Current().NoteSpeed, Option::DefaultNoteSpeed);
    EXPECT_FALSE(Option::Current().Mirror || Option::Current().IsSkipPreLiveOption);

    // From a latency of 0, two taps on More at 10 each and three on Plus at 1 each give 23.
    Do({"tap StartButton", "tap NoteSpeed/Plus", "tap LaneViewRate/Less", "tap BluetoothToggle", "tap Latency/More",
        "tap Latency/More", "tap Latency/Plus", "tap Latency/Plus", "tap Latency/Plus", "tap TapTiming/Minus",
        "tap RandomToggle"});
    // The offer follows the tap on random. Declining it leaves EnableNearestLaneEvaluation off,
    // while random itself stays on and the live can still start.
    Answer("Note Judgement Version 2", "Cancel");
    Do({"tap PreLiveOptionView/OkButton"});
    WaitFor<SingleLivePresenter>();
    // Loaded anew, so the comparison is with what was stored and not with the options in memory.
    const Option saved = Option::Load();
    EXPECT_FLOAT_EQ(saved.NoteSpeed, 2.1f);
    EXPECT_FLOAT_EQ(saved.LaneViewRate, 0.9f);
    EXPECT_EQ(saved.Latency, 23);
    EXPECT_EQ(saved.TapTiming, -1);
    EXPECT_TRUE(saved.LaneRandomize);
    EXPECT_FALSE(saved.Mirror || saved.EnableNearestLaneEvaluation);
    EXPECT_EQ(startInfo->SoundOutputDeviceType, SoundOutputDeviceType::BluetoothDevice);
}

TEST_F(DeckSelectTest, OptionsThatOpenWhileTheyCloseStillHaveTheirPreview) {
    OpenScreen();
    Do({"tap StartButton", "wait PreLiveOptionView/OkButton", "pause 1"});
    EXPECT_TRUE(Scenes::Find<PreviewNoteManager>());
    for (const auto& button : Scenes::Find<PreLiveOptionView>()->GetComponentsInChildren<Button>())
        if (button->Name() == "CancelButton")
            button->Click();
    RunUntil(CanStart);
    ASSERT_TRUE(IsShown<PreLiveOptionView>()) << "it fades out";
    // The sheet is opened again while its first closing still runs. The end of that fade must not
    // take the new sheet or its preview notes away, which is why the test waits 60 frames before
    // it looks.
    Scenes::Find<PreLiveModule>()->StartButton().Click();
    RunFrames(60);
    EXPECT_TRUE(IsShown<PreLiveOptionView>());
    EXPECT_TRUE(Scenes::Find<PreviewNoteManager>());
}

TEST_F(DeckSelectTest, TheOutputIsChosenOnceTheOptionsAreShownAgain) {
    Option::Current().IsSkipPreLiveOption = true;
    OpenScreen();
    // The sheet appears although skipping was on when the screen opened. The option therefore
    // counts at the tap, and the output chosen in the sheet must still reach startInfo.
    Option::Current().IsSkipPreLiveOption = false; // in the options that the panel opens
    Do({"tap StartButton", "tap BluetoothToggle", "tap PreLiveOptionView/OkButton"});
    WaitFor<SingleLivePresenter>();
    EXPECT_EQ(startInfo->SoundOutputDeviceType, SoundOutputDeviceType::BluetoothDevice);
}

// ---- what stops a start

TEST_F(DeckSelectTest, ASongWhoseTimeIsOverLeadsBack) {
    // An EndDate of 1 is long past. The screen opens all the same, and either start button brings
    // the message.
    OverrideRows<MusicMaster>(Format(R"({{"Id": {0}, "EndDate": 1}})", Song));
    // With no scene to go back to, the way leads home. That leaves the screen, so the loop opens
    // it anew for the second button.
    startInfo->WayBack.BackSceneType = nullptr;
    for (const char* button : {"tap StartButton", "tap StartTrainingButton"}) {
        OpenScreen();
        Do({button});
        Answer("has become unavailable", "OK");
        WaitFor<HomePresenter>();
    }
}

TEST_F(DeckSelectTest, TheBonusOfAnEventEndsWithIt) {
    const DateTime end = DateTimeHelper::Now().AddMinutes(5);
    OverrideRows<EventMaster>(Format(R"({{"Id": 1, "ReceptionCloseDate": {0}}})", end.Ticks()));
    OpenScreen();
    Do({"absent Out of event period"});
    // The clock jumps from five minutes before the end to one minute after it while the screen
    // stays open, so the label has to follow the time without being opened again.
    SetTime(end.AddMinutes(1));
    Do({"expect Out of event period"});
}

TEST_F(DeckSelectTest, TheTopDifficultyMustStillBeUnlocked) {
    Choose(VanticChart);
    startInfo->WayBack.BackSceneType = &ClassOf<TrainingLivePresenter>(); // which is not on the way back
    OpenScreen();
    Do({"tap StartButton"});
    Answer("difficulty has ended", "OK");
    WaitFor<HomePresenter>();

    // With the items in stock the chart can be unlocked. The same start then gets past the first
    // message and on to a recommendation.
    SetStock(GetValue(CommonValueType::UnlockVanticDefaultStockId), 10);
    Run(ApiClient::Create<ILiveService>().UnlockVanticDifficultyAsync(VanticChart));
    OpenScreen();
    TapStart();
    Answer("We recommend enabling", "Set");
    // Asks for the stored option, because Set has to save it and not just switch it on.
    RunUntil([] { return Option::Load().EnableNearestLaneEvaluation; });
    RunUntil(IsShown<LiveStartCutinModule>);
}

TEST_F(DeckSelectTest, VoltageThatTheServerDoesNotKnowOfLeadsToTheTitle) {
    Prepare(0, 1);
    // Prepare has taken the voltage to 0; this raises the client's copy to 10. The screen
    // therefore lets the start through, and the server refuses it.
    Player::UpdateStamina(StaminaCategory::Voltage, {DateTimeHelper::Now(), 10});
    OpenScreen();
    TapStart();
    Answer("Return to Title Screen", "OK");
    WaitFor<TitlePresenter>();
}

TEST_F(DeckSelectTest, TheScreenStaysUsableWhenALiveCannotBeLoaded) {
    // The download contains plain text where a chart is expected, so loading fails after the start
    // has been confirmed.
    AddDownload(Format("ondemand/chart/chart_{0:D8}", Chart), "no chart");
    ExpectError("expected an array");
    OpenScreen();
    for (const bool isPractice : {true, false}) {
        if (isPractice) {
            Do({"tap StartTrainingButton"});
            Answer("Practice allows you", "OK");
        } else
            TapStart();
        Answer("A game file is damaged", "Close");
        // The screen has to recover by itself. The second pass, a normal live, then begins in the
        // state that the failed practice left behind.
        RunUntil([] { return CanStart() && IsIdle(); });
        EXPECT_FALSE(IsShown<LiveStartCutinModule>());
    }
    // Neither attempt was paid for, so a live that cannot be loaded costs nothing.
    EXPECT_EQ(GetServerVoltage(), 10);
}

TEST_F(DeckSelectTest, ALessonIsFreeAndPlayedByHand) {
    Choose(LessonChart);
    Prepare(10, 3);
    AssistOption::Current().IsFullAuto = true;
    // Together with the multiplier of 3 and full auto, these are leftovers that a lesson has to
    // ignore: both numbers must be 0 once it runs.
    startInfo->VoltageUseCount = startInfo->AssistStatus = 3; // of the live before
    Run(ApiClient::Create<IUserService>().ProcessAutoStaminaRecoverySettingsAsync(true));
    OpenScreen();
    EXPECT_FALSE(Shows("StartTrainingButton") || Shows("AutoLoopButton"));
    EXPECT_TRUE(Shows("StartOnlyImage"));
    TapStart();
    Answer("You can play Lessons", "Cancel");
    // The call fails once. The first attempt therefore stops after the confirmation, and the next
    // one goes through.
    FailCall("CanSatisfyVoltageForLiveStartAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("CanSatisfyVoltageForLiveStartAsync");
    TapStart();
    Answer("You can play Lessons", "Live Start");
    Answer("", "OK");
    Do({"enabled StartButton"});
    EXPECT_TRUE(AssistOption::Current().IsFullAuto) << "only switched off for the live";
    TapStart();
    Answer("You can play Lessons", "Live Start");
    RunUntil(IsShown<LiveStartCutinModule>);
    EXPECT_TRUE(AssistOption::Current().IsFullAuto) << "a download may still fail";
    WaitFor<SingleLivePresenter>();
    EXPECT_TRUE(startInfo->IsRehearsal);
    EXPECT_EQ(GetServerVoltage(), 10);
    EXPECT_EQ(startInfo->VoltageUseCount, 0);
    EXPECT_EQ(startInfo->AssistStatus, 0);
    // The automatic recovery that was switched on before the lesson is still on after it.
    EXPECT_TRUE(Run(ApiClient::Create<IUserService>().GetAutoStaminaRecoverySettingsAsync()));
}

// ---- events

class EventDeckSelectTest : public DeckSelectTest {
  protected:
    // Sets up event 5 of the given type, in which a live takes price passes, with setlist 70 and
    // bosses 80 and 81. Call it before looking up the setlist, whose table it replaces. It does
    // not fill RaidBossMaster: the raid tests do so themselves, because the dates of the bosses
    // decide their outcome. Doubled braces in the format stand for single ones.
    void BeginEvent(const std::string& type, int price) {
        AddPicture("ondemand/event/event_5/event_logo.png");
        for (const int boss : {80, 81}) {
            AddPicture(Format("ondemand/event/raid_boss/raid_boss_result_{0}.png", boss));
            AddPicture(Format("ondemand/event/raid_boss/Event_Raid_Result_BossName_{0}.png", boss));
        }
        ReplaceTable<EventMaster>(Format(R"([{{"Id": 5, "Type": "{0}", "StockId": 88002, "StockAmountPerUse": {1},
                                      "ReceptionCloseDate": 3155378975999999999, {2}}}])",
                                         type, price, Always));
        ReplaceTable<EventAggregationBaseMaster>(R"([{"Id": 70, "EventId": 5}, {"Id": 80, "EventId": 5},
                                             {"Id": 81, "EventId": 5}])");
        ReplaceTable<EventMedleySetlistMaster>(R"([{"AggregationId": 70}])");
        ReplaceTable<RaidSpecialBossMaster>(R"([{"Id": 1, "EventId": 5, "BossIds": [80, 81]}])");
    }
};

TEST_F(EventDeckSelectTest, ItemsAreSpentInTheLargestMultipleThatThePlayerCanPay) {
    BeginEvent("Medley", 10);
    startInfo->SetlistMaster = EventMedleySetlistMaster::Get(Setlist);
    OpenScreen();
    EXPECT_FALSE(Shows("VoltageButton") || Shows("AutoLoopButton") || Shows("StartTrainingButton"));
    // The popup shows what would be left: 35 - 8 x 10 = -45.
    Do({"tap AutoButton", "tap StockButton", "tap Eightfold", "expect -45"});
    Answer("Pass Consumption Settings", "OK");
    // Eight stays saved as the wish, but the live takes twice the price: 2 x 10 = 20 leaves 15
    // passes. Three times would cost 30 and fit as well, yet is not taken, so the multiple is not
    // simply 35 / 10 rounded down.
    Do({"expect Reward 2 x!"});
    TapStart();
    WaitFor<LiveResultScoreGaugePresenter>();
    EXPECT_EQ(EventStockSelectSaveData::Load().Multiplier, 8);
    EXPECT_EQ(Player::GetStockNum(Pass), 15);
    EXPECT_EQ(Player::GetCoinNum(), 2 * CoinsPerVoltage);
    EXPECT_EQ(GetServerVoltage(), 10);
}

TEST_F(EventDeckSelectTest, TooFewItemsStartNothing) {
    // One pass more than the 35 that the player has.
    BeginEvent("Medley", 36);
    startInfo->SetlistMaster = EventMedleySetlistMaster::Get(Setlist);
    OpenScreen();
    EXPECT_FALSE(CanStart());
}

TEST_F(EventDeckSelectTest, TheSpecialBossIsTheOneThatIsThereNow) {
    BeginEvent("Raid", 10);
    // Boss 80 has no dates and counts as gone, while 81 is present. The message comes on loading,
    // without a tap, and the screen then shows 81.
    ReplaceTable<RaidBossMaster>(
        Format(R"([{{"Id": 80, "EventId": 5}}, {{"Id": 81, "EventId": 5, "Name": "Kraken", {0}}}])", Always));
    startInfo->RaidBossMaster = RaidBossMaster::Get(Boss);
    Load<LiveDeckSelectPresenter>();
    Answer("boss has gone home", "OK");
    WaitFor<LiveDeckSelectPresenter>();
    Do({"expect Kraken"});
    EXPECT_FALSE(Shows("StockButton"));
    EXPECT_EQ(Panel().BoostUseCount(), 10);

    // Now neither boss has dates, so there is nobody to choose a deck for and the panel must not
    // appear.
    ReplaceTable<RaidBossMaster>(R"([{"Id": 80, "EventId": 5}, {"Id": 81, "EventId": 5}])");
    Load<LiveDeckSelectPresenter>();
    Answer("No raid bosses", "OK");
    WaitFor<HomePresenter>();
    EXPECT_FALSE(IsShown<PreLiveModule>());
}

TEST_F(EventDeckSelectTest, ASpecialBossMayLeaveWhileTheDeckIsChosen) {
    BeginEvent("Raid", 10);
    ReplaceTable<RaidBossMaster>(Format(R"([{{"Id": 81, "EventId": 5, {0}}}])", Always));
    startInfo->RaidBossMaster = RaidBossMaster::Get(81);
    OpenScreen();
    // The boss goes while the screen is open. The tap on the panel's button notices it before the
    // options, so no sheet is confirmed here.
    ReplaceTable<RaidBossMaster>(R"([{"Id": 81, "EventId": 5}])");
    Do({"tap StartButton"});
    Answer("No raid bosses", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(EventDeckSelectTest, AnotherSpecialBossIsShownBeforeTheLiveAgainstIt) {
    BeginEvent("Raid", 10);
    ReplaceTable<RaidBossMaster>(Format(R"([{{"Id": 80, "EventId": 5, {0}}}, {{"Id": 81, "EventId": 5}}])", Always));
    startInfo->RaidBossMaster = RaidBossMaster::Get(80);
    OpenScreen();
    // The bosses change places after the screen has opened. The first tap just exchanges the boss
    // on display; it takes a new one to start the live against 81.
    ReplaceTable<RaidBossMaster>(
        Format(R"([{{"Id": 80, "EventId": 5}}, {{"Id": 81, "EventId": 5, "Name": "Kraken", {0}}}])", Always));
    Do({"tap StartButton"});
    Answer("boss has gone home", "OK");
    Do({"expect Kraken"});
    TapStart();
    WaitFor<SingleLivePresenter>();
    EXPECT_EQ(startInfo->RaidBossMaster->Id, 81);
}

TEST_F(EventDeckSelectTest, ABossWhoAsksForADeckOfSixteenIsNotMetWithThisOne) {
    BeginEvent("Raid", 10);
    ReplaceTable<RaidBossMaster>(Format(R"([{{"Id": 80, "EventId": 5, {0}}}])", Always));
    // Replaces the row from BeginEvent. Boss 80 is present, so it is the RaidType that makes the
    // screen act as if there were none.
    ReplaceTable<RaidSpecialBossMaster>(R"([{"Id": 1, "EventId": 5, "BossIds": [80], "RaidType": "AllStarRaid"}])");
    startInfo->RaidBossMaster = RaidBossMaster::Get(80);
    Load<LiveDeckSelectPresenter>();
    Answer("No raid bosses", "OK");
    WaitFor<HomePresenter>();
}

} // namespace
} // namespace Zav
