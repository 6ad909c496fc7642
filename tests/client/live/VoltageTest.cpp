/*
 * Checks how much voltage a live costs and what the player is asked when there is too little. A
 * test first calls Prepare with the voltage held and the multiplier chosen, then opens the deck
 * screen or loads the panel alone, presses start and answers the popups in the order in which they
 * come. Client and server each keep an amount, so tests of what was really spent read the
 * server's. The later tests refill voltage with items or diamonds, by hand or automatically, and
 * the last one checks the arithmetic of choosing items without a screen.
 */
#include "client/app/sound/SoundPlayer.h"
#include "client/data/options/Option.h"
#include "client/live/prelive/PreLiveModule.h"
#include "client/live/prelive/PreLiveOptionView.h"
#include "client/ui/stocks/UseItemSelectView.h"
#include "engine/input/BackKey.h"
#include "tests/client/live/DeckSelectTest.h"

namespace Zav {
namespace {

using VoltageTest = DeckSelectTest;

TEST_F(VoltageTest, ThePanelShowsTheVoltageThatALiveSpends) {
    struct Case {
        bool isBattle, isGrowth;
        int voltage, multiplier, useCount;
        std::string shown, hidden;
    };
    // In a battle one voltage is free: a multiplier of 3 uses 2, so a stock of 2 suffices, and a
    // multiplier of 1 uses none. Elsewhere 2 held for a multiplier of 3 is a shortage, and the
    // count is cut to 2. With nothing held there is nothing to cut it to, and it stays at 3.
    const Case cases[] = {
        {false, false, 10, 0, 0, "RehearsalImage", "RequireUserVoltagePanel"},
        {false, true, 10, 0, 0, "RequireUserVoltagePanel", "StartOnlyImage"},
        {true, false, 10, 1, 0, "VoltageCountText", "RehearsalImage"},
        {true, false, 2, 3, 2, "VoltageCountText", "VoltageShotageCountText"},
        {false, false, 2, 3, 2, "VoltageShotageCountText", "VoltageCountText"},
        {false, false, 0, 3, 3, "StartOnlyImage", "RehearsalImage"},
    };
    for (const Case& test : cases) {
        // The difference of addresses is the index of the case, which needs test to be a reference
        // into the array.
        SCOPED_TRACE(&test - cases);
        Prepare(test.voltage, test.multiplier);
        const auto panel = Run(SceneManager::LoadModuleAsync<PreLiveModule>([&](PreLiveModule& module) {
            return module.InitializeAsync({.IsBattle = test.isBattle, .IsGrowth = test.isGrowth}, startInfo);
        }));
        EXPECT_EQ(panel->VoltageUseCount(), test.useCount);
        EXPECT_TRUE(Shows(test.shown));
        EXPECT_FALSE(Shows(test.hidden));
        // A panel left open could satisfy the checks of the next case.
        Run(SceneManager::UnloadModuleAsync(panel));
    }
}

TEST_F(VoltageTest, ThePanelFollowsVoltageThatComesBack) {
    Prepare(1, 3);
    OpenScreen();
    // With 3 chosen and 1 held the panel starts out short. Once 2 are held the reward is 2 x,
    // still below the chosen 3 x.
    Player::UpdateStamina(StaminaCategory::Voltage, {DateTimeHelper::Now(), 2});
    Do({"expect Reward 2 x"});
}

TEST_F(VoltageTest, TheBackKeyClosesItsWindowBeforeTheScreen) {
    OpenScreen();
    Do({"tap VoltageButton", "wait VoltageWindow", "back", "pause 1"});
    EXPECT_FALSE(Shows("VoltageWindow"));
    EXPECT_TRUE(IsShown<LiveDeckSelectPresenter>());
    Do({"back"});
    WaitFor<HomePresenter>();
}

TEST_F(VoltageTest, TooLittleIsSpentAfterAQuestion) {
    Prepare(2, 5);
    OpenScreen();
    TapStart();
    // Two of the wanted 5 are there, so the question offers a reward of 2 x. "Close" spends
    // nothing; the second round of questions takes both and leaves 0.
    Answer("multiply rewards by 2", "Close");
    RunUntil(CanStart);
    TapStart();
    Answer("Insufficient Voltage", "Start with Voltage 2");
    WaitFor<SingleLivePresenter>();
    EXPECT_EQ(GetServerVoltage(), 0);
}

TEST_F(VoltageTest, NothingIsAskedWhereItSuffices) {
    const std::function<Task<>(PreLiveModule&)> kinds[] = {
        [&](PreLiveModule& panel) { return panel.InitializeAsync({.IsBattle = true}, startInfo); }, // one is free
        [](PreLiveModule& panel) { // its choice is another one
            // This initialisation is no task, but the loader expects one, hence Done().
            panel.InitializeAsDJSimulator();
            return Done();
        }};
    // For a multiplier of 2 a battle pays 1, which is just what is held. The simulator also uses
    // 1, despite the 2 chosen.
    Prepare(1, 2);
    for (const auto& initialize : kinds) {
        const auto panel = Run(SceneManager::LoadModuleAsync<PreLiveModule>(initialize));
        // A question would leave the task waiting for an answer that nobody gives, so a result of
        // true also shows that none was asked.
        EXPECT_TRUE(Run(panel->ConfirmStartAsync()));
        EXPECT_EQ(panel->VoltageUseCount(), 1);
        Run(SceneManager::UnloadModuleAsync(panel));
    }
}

TEST_F(VoltageTest, TheQuestionCanBeHiddenUntilTheGameDayEnds) {
    auto setTime = [&](int hour) { // the day changes at 8
        // Hours count from midnight of the date that the clock shows at that moment. 14 is the
        // afternoon of the first day, and 24 + 7 is 7:00 on the second, still the same game day.
        // From there 24 + 9 leads to 9:00 on the third.
        SetTime(DateTimeHelper::Now().Date().AddHours(hour));
    };
    Prepare(2, 5);
    setTime(14);
    OpenScreen();
    TapStart();
    // The toggle counts even though the popup is then closed without a start.
    Do({"tap DoNotDisplayAgainToggle"});
    Answer("Insufficient Voltage", "Close");
    setTime(24 + 7);
    EXPECT_TRUE(Run(Panel().ConfirmStartAsync()));
    setTime(24 + 9);
    TapStart();
    Answer("Insufficient Voltage", "Close");
}

TEST_F(VoltageTest, WithoutAnyThePlayerMayRehearse) {
    Prepare(0, 3);
    OpenScreen();
    TapStart();
    Answer("Check Voltage Shortage", "Close");
    RunUntil(CanStart);
    TapStart();
    Do({"tap RehearsalButton"});
    WaitFor<SingleLivePresenter>();
    EXPECT_TRUE(startInfo->IsRehearsal);
    // The 3 that were chosen are dropped, since a rehearsal uses no voltage.
    EXPECT_EQ(startInfo->VoltageUseCount, 0);
}

TEST_F(VoltageTest, TheOptionsButtonIsHeardOnce) {
    Prepare(0, 1);
    OpenScreen();
    Do({"tap PreLive/Start", "wait PreLiveOptionView/OkButton", "pause 1"});
    // The music is silenced and earlier effects get 60 frames to fade, so that ListenFor measures
    // the one sound that follows.
    SoundPlayer::BGM().SetVolume(0);
    RunFrames(60);
    SoundPlayer::SE().Play(OutgameSE::OK);
    // One OK sound is the measure. The button must match it within 5 percent, which a second sound
    // on top would exceed.
    const float once = ListenFor();
    for (const auto& button : Scenes::Find<PreLiveOptionView>()->GetComponentsInChildren<Button>())
        if (button->Name() == "OkButton")
            button->Click();
    EXPECT_NEAR(ListenFor(), once, once * 0.05f);
    Do({"wait RehearsalButton"});

    BackKey::Press();
    Do({"pause 1"});
    Option::Current().IsSkipPreLiveOption = true;
    Scenes::Find<PreLiveModule>()->StartButton().Click();
    EXPECT_GT(ListenFor(), once / 2) << "the start itself, without the options";
}

TEST_F(VoltageTest, WhatComesBackDuringTheQuestionsIsNotSpent) {
    Prepare(0, 1);
    OpenScreen();
    TapStart();
    Do({"wait RehearsalButton"});
    // The voltage arrives while the question is open. The player answers what was asked, so the
    // rehearsal stays one and the 1 is kept.
    SetVoltage(1);
    Do({"pause 1", "tap RehearsalButton"});
    WaitFor<SingleLivePresenter>();
    EXPECT_TRUE(startInfo->IsRehearsal);
    EXPECT_EQ(GetServerVoltage(), 1);

    Prepare(2, 5);
    OpenScreen();
    TapStart();
    Do({"wait VoltageShortagePopup"});
    // Three are held by now, but the player agrees to 2, so 1 is left.
    SetVoltage(3);
    Do({"pause 1"});
    Answer("Insufficient Voltage", "Start with Voltage 2");
    WaitFor<SingleLivePresenter>();
    EXPECT_EQ(GetServerVoltage(), 1);
}

TEST_F(VoltageTest, ARecordingCannotBeRehearsed) {
    Prepare(0, 1);
    startInfo->PlayType = SinglePlayType::Recording;
    OpenScreen();
    TapStart();
    Do({"expect Select Voltage Recovery Method"});
    EXPECT_FALSE(Shows("RehearsalButton"));
}

TEST_F(VoltageTest, ItemsRestoreItNoFurtherThanAllowed) {
    Prepare(2, 5);
    OpenScreen();
    TapStart();
    Do({"tap RecoveryButton", "tap ItemButton", "tap Item/Plus"});
    // Using one drink below leaves 1, so two were held: the limit of 1 does not come from the
    // stock. A drink gives 15, which turns 2 into 17 and makes the full 5 affordable.
    EXPECT_EQ(Scenes::Find<UseItemView>()->GetComponentInChildren<Zarodor::UI::Spinner>()->Max(), 1);
    Answer("Select Number of Items Used", "Restore");
    Answer("Use the selected item", "OK");
    Answer("restored by 15!", "OK");
    RunUntil(CanStart); // the player can decide again
    EXPECT_EQ(Panel().VoltageUseCount(), 5);
    EXPECT_EQ(Player::GetStockNum(Drink), 1);
}

TEST_F(VoltageTest, DiamondsRestoreItAtRisingPrices) {
    Prepare(0, 1);
    OpenScreen();
    Do({"tap VoltagePurchaseButton", "expect Free this time", "tap DiamondButton"});
    // The first recovery is free and gives 1; the next three cost 30 and give 5 each. So 100
    // diamonds become 10, and the voltage becomes 1 + 3 * 5 = 16.
    for (const int price : {0, 30, 30, 30}) {
        Answer("Confirm Voltage Recovery", "Restore");
        Answer(Format("Spend {0} Diamond", price), "OK");
        Answer(price == 0 ? "restored by 1!" : "restored by 5!", "OK");
    }
    EXPECT_EQ(Player::GetFreeDiamondNum(), 10);
    // Paid diamonds could be spent as well. Without them 10 are left, too few for 30.
    Player::UpdateStocks({{PaidDiamond, 0}});
    Answer("Confirm Voltage Recovery", "Restore");
    Answer("Not enough Diamond", "Close");
    Answer("Confirm Voltage Recovery", "Cancel");
    EXPECT_FALSE(PopupRoot::AnyPopup());
    EXPECT_EQ(GetServerVoltage(), 16);
}

TEST_F(VoltageTest, APriceOfYesterdayIsNotPaid) {
    Prepare(0, 1);
    OpenScreen();
    Do({"tap VoltagePurchaseButton", "tap DiamondButton"});
    Answer("Confirm Voltage Recovery", "Restore");
    Answer("Spend 0 Diamond", "OK");
    Answer("restored by 1!", "OK");
    Do({"expect Confirm Voltage Recovery"});
    // The popup was opened on the day before and still quotes 30. The payment is refused because
    // of the new date, so the 100 diamonds stay.
    SetTime(DateTimeHelper::Now().AddDays(1));
    Answer("Confirm Voltage Recovery", "Restore");
    Answer("Spend 30 Diamond", "OK");
    Answer("the date has changed", "OK");
    EXPECT_EQ(Player::GetFreeDiamondNum(), 100);
}

TEST_F(VoltageTest, ADiscountMayLastForTheWholeDay) {
    // MinRecoveredCount picks the row: the first recovery uses row 1 and so costs 50 and gives 1.
    ReplaceTable<VoltageRecoverMaster>(R"(
        {"Id": 1, "Category": 1, "MinRecoveredCount": 1, "DiamondAmount": 50, "VoltageRecoverAmount": 1},
        {"Id": 2, "Category": 1, "MinRecoveredCount": 2, "DiamondAmount": 30, "VoltageRecoverAmount": 5})");
    Prepare(0, 1);
    OpenScreen();
    Do({"tap VoltagePurchaseButton", "tap DiamondButton"});
    Answer("Confirm Voltage Recovery", "Restore");
    Answer("Spend 50 Diamond", "OK");
    Answer("restored by 1!", "OK");
    Answer("Confirm Voltage Recovery", "Cancel");
}

TEST_F(VoltageTest, TheAutomaticRecoveryPaysWithItems) {
    Prepare(0, 3);
    OpenScreen();
    // With the toggle on, start asks nothing. One drink gives 15, of which the live spends 3,
    // leaving 12.
    Do({"tap VoltageButton", "tap VoltageWindow/AutoRecoveryToggle"});
    TapStart();
    WaitFor<SingleLivePresenter>();
    EXPECT_EQ(GetVoltage(), 12);
    EXPECT_EQ(Player::GetStockNum(Drink), 1);
}

TEST_F(VoltageTest, TheAutomaticRecoveryEndsWithItsItems) {
    const auto service = ApiClient::Create<IUserService>();
    Prepare(2, 3);
    // The setting is switched on at the server before the screen loads. Loading finds no drink
    // left, and the setting has to go off in the panel and on the server.
    Run(service.ProcessAutoStaminaRecoverySettingsAsync(true));
    SetStock(Drink, 0);
    Load<LiveDeckSelectPresenter>();
    Answer("You have run out of items", "OK");
    WaitFor<LiveDeckSelectPresenter>();
    EXPECT_FALSE(Panel().IsAutoRecoveryEnabled());
    EXPECT_FALSE(Run(service.GetAutoStaminaRecoverySettingsAsync()));
}

TEST_F(VoltageTest, AChoiceOfItemsReturnsThoseBeyondTheCap) {
    ReplaceTable<StockMaster>(
        Format(R"([{{"Id": 1, "RecoveryAmount": 100, {0}}}, {{"Id": 2, "RecoveryAmount": 30, {0}}},
                                 {{"Id": 3, "RecoveryAmount": 1, "EndDate": 1}}])",
               Always));
    // 30 are held and 120 allowed. Stock 3 has ended and is left out. One of stock 1 would lead to
    // 130, so none is usable; of stock 2 it is (120 - 30) / 30 = 3.
    StandardUseItemSelectModel choice(30, 120, {{3, 9}, {2, 5}, {1, 1}});
    ASSERT_EQ(choice.ItemModels().size(), 2);
    EXPECT_EQ(choice.ItemModels()[0]->MaxUsableNum, 0);
    EXPECT_EQ(choice.ItemModels()[1]->MaxUsableNum, 3);
    // Both numbers are cut to these limits, 1 to 0 and 5 to 3, and a stock of which none is used
    // is absent from the result.
    choice.SetUsingNum(0, 1);
    choice.SetUsingNum(1, 5);
    EXPECT_EQ(choice.CurrentValue(), 120);
    EXPECT_THAT(choice.GetUsedStocks(), testing::ElementsAre(testing::Pair(2, 3)));
}

} // namespace
} // namespace Zav
