/*
 * Checks the slot machine of an event: single and automatic spins, chance time, bonus time with
 * its paid extension, and the medals in the results of a live. The fixture puts the clock inside
 * the event and fills the stock, and a test prepares the server's answer before it taps a button
 * that spins. The machine is opened with the fixture's own slot data, so a test can change its
 * state from outside. Bonus time lives in SlotAutoSaveData instead, which lets the extension be
 * tested without opening the machine.
 */
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/events/LiveResultEventPresenter.h"
#include "client/scenes/events/slot/EventSlotMachinePresenter.h"
#include "client/scenes/events/slot/EventSlotMachineView.h"
#include "client/scenes/events/slot/SlotReelView.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/events/slot/EventSlotBonusTimeView.h"
#include "client/ui/events/slot/SlotBonusExtendPopup.h"
#include "engine/core/Scene.h"
#include "engine/device/ScreenSleep.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/SlotBonusTimeMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

/// The machine on the second day of its event. Each answer of the server is given by the test.
class SlotMachineTest : public GameFixture {
  protected:
    static constexpr int Event = 5, Jackpot = 1, Loss = 7, AllEffects = 1;

    void SetUp() override {
        GameFixture::SetUp();
        event = EventMaster::Get(Event);
        // The event row must be read first, as the clock and the stock are both set from it.
        SetTime(event->StartDate.AddDays(1));
        SetStock(event->StockId, 5'000);
    }
    void OpenMachine() {
        // The screen shares slot with the test rather than owning a copy: a count changed later is
        // seen by the open machine, and a second opening starts from the same object.
        Run(SceneManager::LoadSceneAsync<EventSlotMachinePresenter>(
            [this](EventSlotMachinePresenter& screen) { return screen.InitializeAsync(slot, event); }));
    }
    void AnswerSpin(int rewardId, int effectId, int times = 1) {
        AnswerSpin({.SlotRewardId = rewardId, .SlotEffectId = effectId, .SlotPlayCounts = {1, 0, 0}}, times);
    }
    void AnswerSpin(SlotResult result, int times = 1) {
        // Sets the stock after the spin, ten below the 5,000 of SetUp(), whatever result the
        // caller passes. The result is taken by value, so the caller's own stays as it was.
        result.Stocks[event->StockId] = 4'990;
        AnswerCall("PlaySlotAsync", ToMessagePack(result), times);
    }
    // Loads the data again after saving, so that the assertions read what was stored.
    static SlotAutoSaveData SetBonusTime(DateTime end, int extendCount = 0) {
        SlotAutoSaveData::Load().SetBonusTime({.EndDate = end, .ExtendCount = extendCount});
        return SlotAutoSaveData::Load();
    }

    EventMaster::Row event;
    std::shared_ptr<EventSlotData> slot = std::make_shared<EventSlotData>();
};

/// The card has no picture, no figure and no voice, and the stamp no picture.
TEST_F(SlotMachineTest, APrizeIsSeenEvenIfNothingElseOfTheSpinCanBeLoaded) {
    OverrideRows<CardMaster>(R"({"Id": 999, "CharacterId": 4, "RarityId": 4, "GachaMessage": "Hello"})");
    OverrideRows<StampMaster>(R"({"Id": 99, "Name": "Gone"})");
    OverrideRows<SlotRewardMaster>(R"({"Id": 1, "CardId": 999, "StampId": 99})");
    // The four loads that must fail are announced beforehand. The spin still has to reach its
    // prize popup and give the button back.
    for (const char* missing :
         {"/card_chara_000000999", "card_icon_000000999", "sd_card_chara_000000999", "stamp_00099"})
        ExpectError(missing);
    OpenMachine();
    AnswerSpin(Jackpot, AllEffects);
    Do({"tap PlayButton", "expect Jackpot! within 60", "expect Draw Ticket", "tap Popup/\"Close\"",
        "enabled PlayButton"});
}

/// An invitation link empties the back stack, even if it only opens a popup.
TEST_F(SlotMachineTest, TheWayBackLeadsHomeWhenTheBackStackIsEmpty) {
    OpenMachine();
    SceneManager::ClearBackSceneStack();
    Do({"back"});
    WaitFor<HomePresenter>();
}

TEST_F(SlotMachineTest, TheBackKeyEndsAutomaticPlayAfterTheSpin) {
    OpenMachine();
    // Automatic play goes on spinning until it is stopped, so the answer must not run out.
    AnswerSpin(Loss, 21, EveryTime);
    Do({"tap AutoStartButton", "wait AutoView", "pause 1"});
    EXPECT_FALSE(ScreenSleep::IsAllowed());
    // The back key comes during the first spin. That spin is still completed and counted, hence 1
    // time, and only then may the screen sleep again.
    Do({"back", "expect AUTO Results", "expect \"SLOT was performed 1 time.\"", "tap Popup/\"Close\"",
        "enabled AutoStartButton"});
    EXPECT_TRUE(ScreenSleep::IsAllowed());
}

TEST_F(SlotMachineTest, AfterAFailureAutomaticPlayEndsWithWhatItHasWon) {
    OpenMachine();
    // A single answer, for the first spin. The second meets the failure set up below, so the
    // results popup still appears and counts one spin.
    AnswerSpin(Loss, 21);
    Do({"tap AutoStartButton", "wait AutoView"});
    FailCall("PlaySlotAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("PlaySlotAsync");
    Do({"dismiss Popup/\"OK\" until SlotAutoResultPopup", "expect \"SLOT was performed 1 time.\"",
        "tap Popup/\"Close\"", "pause 0.5", "enabled AutoStartButton"});
}

TEST_F(SlotMachineTest, ALossNeverShowsThreeAlike) {
    OpenMachine();
    const auto reels = Scenes::Find<SlotReelView>();
    reels->IsShortEffects = true;
    // The two effects take turns, so each spin after the first starts from the symbols the other
    // effect left on the reels.
    for (const int effect : {21, 23, 21, 23, 21, 23}) {
        Run(reels->PlayAsync(SlotRewardMaster::Get(Loss), SlotEffectMaster::Get(effect)));
        std::vector<std::shared_ptr<Texture>> symbols;
        for (const auto& image : reels->GetComponentsInChildren<RawImage>())
            if (image->gameObject().Name() == "Symbol")
                symbols.push_back(image->Texture());
        // Stops the test here if a reel is missing, because the checks below read three entries.
        ASSERT_EQ(symbols.size(), 3u);
        EXPECT_FALSE(symbols[0] == symbols[1] && symbols[1] == symbols[2]);
        // Effect 23 is the near miss: its first two symbols match, so the third has to differ.
        if (effect == 23) {
            EXPECT_EQ(symbols[0], symbols[1]);
        }
    }
}

TEST_F(SlotMachineTest, ChanceTimeLocksItsBet) {
    slot->ChanceTimeCount = 20;
    // Index 1 is the bet of ×10. While chance time lasts, neither bet button may move away from
    // it.
    slot->SelectedToggleIndexInChanceTime = 1;
    OpenMachine();
    Do({"expect ×10", "disabled PrevBetButton", "disabled NextBetButton", "enabled PlayButton"});
    // 20 plays are two bets of 10, but 25 would leave 5 that the locked bet cannot use up.
    // Automatic play is therefore refused with a message instead of being started.
    slot->ChanceTimeCount = 25;
    Do({"tap AutoStartButton", "expect multiple of 10", "tap Popup/\"Close\"", "absent AutoView"});
}

/// The player may leave for a song, and come back to the machine as it was opened.
TEST_F(SlotMachineTest, ChanceTimeKeepsTheBetAtWhichItBegan) {
    OpenMachine();
    Do({"tap NextBetButton", "expect ×10"});
    AnswerSpin({.SlotRewardId = Loss, .ChanceTimeCount = 100, .SlotEffectId = 21, .SlotPlayCounts = {0, 0, 0}});
    Do({"tap PlayButton", "expect Lose within 60", "tap Popup/\"Close\"", "enabled PlayButton within 30"});
    // The second screen gets no tap on NextBetButton, so the ×10 can only come from what was kept
    // when chance time began.
    OpenMachine();
    Do({"expect ×10"});
}

// ---- the bonus time

TEST_F(SlotMachineTest, TheReelsStopBeforeTheBonusTimeIsShown) {
    OpenMachine();
    const SlotBonusTime bonusTime{.EndDate = DateTimeHelper::Now().AddSeconds(900)};
    AnswerSpin(
        {.SlotRewardId = 2, .SlotEffectId = AllEffects, .SlotBonusTime = bonusTime, .SlotPlayCounts = {1, 0, 0}});
    // Half a second into the spin the reels are still turning. Showing the bonus time now would
    // give the result away.
    Do({"tap PlayButton", "pause 0.5"});
    EXPECT_FALSE(Scenes::Find<EventSlotBonusTimeView>());
    Do({"expect Jackpot! within 60"});
    EXPECT_TRUE(Scenes::Find<EventSlotBonusTimeView>());
}

// An offer needs a bonus time that is over, but by no more than the grace period, and that has not
// been declined before. The cases go through this in order: none saved, 5 seconds still to run,
// one second too late, and 60 seconds before the grace period runs out.
TEST_F(SlotMachineTest, AnExtensionIsOfferedOnceForAnEndWhileItIsPossible) {
    const DateTime now = DateTimeHelper::Now();
    const int grace = GetValue(CommonValueType::EventSlotExtendableBonusTimeSeconds);
    EXPECT_FALSE(SlotAutoSaveData::Load().IsExtensionOffered(*event));
    EXPECT_FALSE(SetBonusTime(now.AddSeconds(5)).IsExtensionOffered(*event));
    EXPECT_FALSE(SetBonusTime(now.AddSeconds(-grace - 1)).IsExtensionOffered(*event));
    const DateTime end = now.AddSeconds(-grace + 60);
    EXPECT_TRUE(SetBonusTime(end).IsExtensionOffered(*event));
    // Closing the offer is remembered for this end date only. The same end stays quiet, while an
    // end one second later counts as another bonus time and is offered again.
    SlotAutoSaveData::Load().CloseExtensionOffer();
    EXPECT_FALSE(SetBonusTime(end).IsExtensionOffered(*event));
    EXPECT_TRUE(SetBonusTime(end.AddSeconds(1)).IsExtensionOffered(*event));
}

TEST_F(SlotMachineTest, AnExtensionIsPaidAfterTwoQuestions) {
    ReplaceTable<SlotBonusTimeMaster>(
        R"([{"EventId": 5, "ExtendCount": 0, "PointRate": 1500, "ExtendTime": 600, "StockId": 9901, "StockAmount": 50}])");
    // 60 coins pay for one extension at 50 but not for two at 100. That is why Plus disables the
    // Extension button and Minus brings it back.
    SetStock(StockMaster::CoinId, 60);
    SetBonusTime(DateTimeHelper::Now().AddSeconds(-5), 3);
    const DateTime end = DateTimeHelper::Now().AddSeconds(600);
    AnswerCall("ExtendBonusTimeAsync", ToMessagePack(std::pair(Inventory(), SlotBonusTime{end, 4})), 1);
    // Kept as a running task, because it can finish only after both popups below have been
    // answered.
    auto offer = ConfirmBonusTimeExtendAndExecuteAsync(event);
    Answer("has ended", "Extension");
    Do({"expect \"Current Consecutive Extension Count: 3\"", "tap Plus", "disabled Popup/\"Extension\"", "tap Minus",
        "tap Popup/\"Extension\""});
    Answer("Spend 50 Coins to extend for 10 minutes.", "OK");
    // Waits for the saved end date as well as the task, as the count checked next comes from the
    // same save.
    RunUntil([&] { return offer.IsDone() && SlotAutoSaveData::Load().BonusTimeEndDate() == end; });
    EXPECT_EQ(SlotAutoSaveData::Load().BonusTimeExtendCount, 4);
}

TEST_F(SlotMachineTest, APlayerReadsWhyAnExtensionFails) {
    const std::tuple<ApiStatusCode, const char*, const char*> refusals[] = {
        {ApiStatusCode::LimitExceed, "The extended date has exceeded the event period.", "Close"},
        {ApiStatusCode::ValueNotEnough, "You do not have enough for this.", "OK"},
        {ApiStatusCode::TermsNotValid, "The event has ended.", "OK"}};
    for (const auto& [code, text, button] : refusals) {
        FailCall("ExtendBonusTimeAsync", code, 1);
        // The request does not return before its popup is closed, so it is started here, answered,
        // and only then asked for its result. Each refusal has to end in false, with its own text
        // and button.
        auto extension = SlotBonusExtendPopup::RequestExtendAsync(event, 1);
        Answer(text, button);
        EXPECT_FALSE(Run(std::move(extension)));
    }
    Do({"wait Home"});
}

TEST_F(SlotMachineTest, HomeOffersTheExtension) {
    SetBonusTime(DateTimeHelper::Now().AddSeconds(-5));
    // The load is left running, so that the steps can deal with the popups that come up meanwhile.
    SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    Do({"dismiss Popup/\"Close\" or Popup/\"OK\" until Popup/\"Extension\"", "expect BONUS TIME has ended",
        "tap Popup/\"Extension\"", "wait SlotBonusExtendPopup"});
}

TEST_F(SlotMachineTest, AHiddenNoticeComesBackWithTheNextEvent) {
    SlotAutoSaveData::Load().SaveSkipBonusTimeStartNoticeTips(true);
    EXPECT_TRUE(SlotAutoSaveData::Load().IsSkipBonusTimeStartNoticeTips(*event));
    // A copy that differs from the event only in its start date. That alone has to bring the
    // notice back, so the choice to hide it cannot hold for good.
    EventMaster next = *event;
    next.StartDate = DateTimeHelper::Now().AddDays(1);
    EXPECT_FALSE(SlotAutoSaveData::Load().IsSkipBonusTimeStartNoticeTips(next));
}

// ---- the results of a live

TEST_F(SlotMachineTest, ResultsCountTheMedalsWithBonusAndMultiplier) {
    ReplaceTable<EventSpecificBonusMaster>("");
    const auto data = LiveResultData::CreateMock();
    data->PrevStocks[event->StockId] = 1'000;
    // The multiplier applies to the base amount: 100 × 3 = 300 medals gained. Added to the 1,000
    // held before the live, they make 1,300.
    data->LiveResult.BoostMultiplier = 3;
    EventResponse response{.EventId = Event};
    EventSlotData medals;
    medals.ResultGetMedalBaseAmount = 100;
    response.EventData = medals;
    data->LiveResult.EventData = {response};
    Run(LiveResultPresenterBase::LoadAsync<LiveResultEventPresenter>(data));
    Do({"expect \"+ 300\"", "expect TotalStockPointText/\"1,300\"", "wait Buttons/Home"});
}

} // namespace
} // namespace Zav
