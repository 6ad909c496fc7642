#include "client/data/saves/SlotAutoSaveData.h"
#include "client/live/flow/TrainingLivePresenter.h"
#include "client/live/notes/NoteManager.h"
#include "client/live/prelive/autoloop/AutoLoopLimitSaveData.h"
#include "client/live/results/LiveResultScoreGaugePresenter.h"
#include "shared/events/EventSlot.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "tests/client/live/DeckSelectTest.h"

namespace Zav {
namespace {

class AutoLoopTest : public DeckSelectTest {
  protected:
    AutoLoopLiveStatusResponse GetStatus() { return Run(ApiClient::Create<IAutoLoopLiveService>().GetStatusAsync()); }

    AutoLoopLiveStatus& loop = AutoLoopLiveStatus::Instance();
};

TEST_F(AutoLoopTest, PlaysSeveralLivesAndRestoresVoltageBetweenThem) {
    Prepare(5, 2);
    OpenScreen();
    Do({"tap AutoLoopButton", "tap LoopCountSpinner/Most", "expect 2 times", "tap AutoLoopView/AutoRecoveryToggle",
        "tap LoopCountSpinner/Plus", "tap AutoLoopView/OkButton"});
    EXPECT_TRUE(Panel().IsAutoRecoveryEnabled());
    SlotAutoSaveData::Load().SetBonusTime({.EndDate = DateTimeHelper::Now().AddDays(1)});
    TapStart();
    RunUntil([] { return bool(Scenes::Find<NoteManager>()); });
    SlotAutoSaveData::Load().SetBonusTime({.EndDate = DateTimeHelper::Now()}); // during the first live
    RunUntil(IsShown<LiveResultScoreGaugePresenter>, 10000);

    EXPECT_EQ(GetRecord()->ClearCount, 3);
    EXPECT_EQ(GetVoltage(), 5 - 3 * 2 + 15);
    EXPECT_EQ(Player::GetStockNum(Drink), 1);
    EXPECT_EQ(loop.GetAutoLoopSessionStockGainSinceStart(StockMaster::CoinId, Player::GetCoinNum()),
              6 * CoinsPerVoltage);
    EXPECT_TRUE(loop.AutoLoopLiveResult->IsLoopEnd);
    EXPECT_THAT(loop.SlotBonusTimes, testing::ElementsAre(true, false, false));
    EXPECT_EQ(loop.AutoLoopLiveResult->Rewards.at(0).Num, 6 * CoinsPerVoltage);

    OpenScreen();
    EXPECT_FALSE(loop.IsEnabled);
    Do({"tap AutoLoopButton", "tap LoopCountSpinner/Most", "expect 3 times"}); // all that the day has left
}

TEST_F(AutoLoopTest, TheServerIsAskedForTheVoltageOfAllLives) {
    Prepare(5, 2);
    Player::UpdateStamina(StaminaCategory::Voltage, {DateTimeHelper::Now(), 6});
    OpenScreen();
    Do({"tap AutoLoopButton", "tap LoopCountSpinner/Most", "tap AutoLoopView/OkButton"});
    TapStart();
    Answer("Return to Title Screen", "OK");
    EXPECT_EQ(GetStatus().DailyLoopCount, 0);
}

TEST_F(AutoLoopTest, WithoutVoltageTheRewardIsThatOfRankD) {
    Prepare(0, 2);
    OpenScreen();
    Do({"tap AutoLoopButton", "tap AutoLoopView/OkButton", "expect Reward  D"});
    TapStart();
    Answer("equivalent to D Rank", "Start with Voltage 0");
    WaitFor<LiveResultScoreGaugePresenter>();
    EXPECT_EQ(Player::GetCoinNum(), CoinsWithoutVoltage);
}

TEST_F(AutoLoopTest, TheNumberOfLivesFollowsTypingAndVoltage) {
    Prepare(10, 2);
    OpenScreen();
    Do({"tap AutoLoopButton"});
    EXPECT_TRUE(AssistOption::Load().IsFullAuto);
    const auto field = Scenes::Find<AutoLoopView>()->GetComponentInChildren<InputField>();
    const std::pair<std::string, int> typings[] = {{"3", 3}, {"3x", 3}, {"", 1}, {"99", 5}, {"-2", 1}, {"4", 4}};
    for (const auto& [typed, count] : typings) {
        Do({"tap LoopCountSpinner/InputField"});
        field->SetText(typed);
        Do({"tap AutoLoopSettingToggle"});
        EXPECT_EQ(loop.SettingLoopCount, count) << typed;
        EXPECT_EQ(field->Text(), Format("{0} {0:time|times}", count));
    }
    Do({"tap AutoLoopView/OkButton", "tap VoltageButton"});
    Scenes::Find<VoltageMultiplierSelectView>()->Slider().SetValue(5);
    EXPECT_EQ(loop.SettingLoopCount, 2);

    Do({"tap AutoLoopButton", "back"});
    EXPECT_FALSE(loop.IsEnabled || AssistOption::Load().IsFullAuto);
    EXPECT_FALSE(Shows("AutoLoopStartImage"));
    Do({"tap AutoLoopButton", "expect 2 times"});
}

TEST_F(AutoLoopTest, ItemsThatNoLongerSufficeLeaveFewerLives) {
    OverrideRows<StockMaster>(R"({"Id": 88001, "RecoveryAmount": 1})");
    SetStock(Drink, 1);
    Prepare(1, 1);
    OpenScreen();
    Do({"tap AutoLoopButton", "tap AutoLoopView/AutoRecoveryToggle", "tap LoopCountSpinner/Most", "expect 2 times",
        "tap AutoLoopView/OkButton", "tap VoltageButton"});
    Scenes::Find<VoltageMultiplierSelectView>()->Slider().SetValue(3);
    EXPECT_FALSE(Panel().IsAutoRecoveryEnabled());
    EXPECT_EQ(loop.SettingLoopCount, 1);
    Do({"tap AutoLoopButton", "expect 1 time"});
}

TEST_F(AutoLoopTest, PaidDiamondsExtendTheLimitForSomeDays) {
    Prepare(10, 0);
    OpenScreen();
    Do({"tap AutoLoopButton", "tap LoopLimitToggle", "tap ReleaseLimitButton"});
    Answer("to unlock this", "OK");
    Do({"tap OkToggle"});
    Answer("to exchange", "OK");
    Answer("limit unlocked!", "OK");
    EXPECT_EQ(Player::GetPaidDiamondNum(), 0);
    Do({"expect Expiration Date", "tap AutoLoopSettingToggle", "tap LoopCountSpinner/Most", "expect 20 times"});

    SetTime(DateTimeHelper::Now().AddDays(31));
    Load<LiveDeckSelectPresenter>();
    Answer("limit unlock has expired", "OK");
    Do({"tap ReleaseLimitButton"});
    Answer("Not enough Paid Diamond", "Close");
    EXPECT_FALSE(AutoLoopLimitSaveData::Load().WasLimitExtendedBefore());
}

TEST_F(AutoLoopTest, TheNextDayBringsNewLives) {
    // A higher limit has ended after nine lives.
    AnswerCall("IAutoLoopLiveService/GetStatusAsync", ToMessagePack(AutoLoopLiveStatusResponse{6, 9}), 1);
    OpenScreen();
    EXPECT_EQ(AutoLoopLimitSaveData::Load().DailyLoopCount(), 0);
    Do({"tap StartButton", "wait PreLiveOptionView"});
    SetTime(DateTimeHelper::Now().AddDays(1));
    Do({"pause 1", "tap PreLiveOptionView/CancelButton"}); // the start is not interrupted
    RunUntil([] { return AutoLoopLimitSaveData::Load().DailyLoopCount() == 6; });
}

TEST_F(AutoLoopTest, AStartGoesOnWhenANewDayBeginsMeanwhile) {
    Prepare(1, 2);
    OpenScreen();
    Do({"tap AutoLoopButton", "tap AutoLoopView/OkButton"});
    TapStart();
    Do({"wait VoltageShortagePopup"});
    SetTime(DateTimeHelper::Now().AddDays(1));
    Answer("", "Start with Voltage 1");
    WaitFor<SingleLivePresenter>();
    EXPECT_TRUE(loop.IsEnabled);
}

TEST_F(AutoLoopTest, OptionsWithoutAutomaticPlayEndTheSeries) {
    OpenScreen();
    Do({"tap AutoLoopButton", "tap AutoLoopView/OkButton"});
    const auto choose = [this](std::string button) {
        Do({"tap OptionButton", R"(tap Tab/"Assist")", "tap FullAutoToggle", "tap AssistTab/Tap", button,
            "absent OptionPopup", "pause 1"});
    };
    choose(R"(tap "Cancel")");
    EXPECT_TRUE(loop.IsEnabled && AssistOption::Load().IsFullAuto);
    choose(R"(tap "Apply")");
    EXPECT_FALSE(loop.IsEnabled || AssistOption::Load().IsFullAuto);
    EXPECT_TRUE(AssistOption::Load().Tap);
    EXPECT_FALSE(Shows("AutoLoopStartImage"));
}

TEST_F(AutoLoopTest, APracticeTurnsTheSeriesOff) {
    OpenScreen();
    Do({"tap AutoLoopButton", "tap AutoLoopView/OkButton", "tap StartTrainingButton"});
    Answer("Practice allows you", "OK");
    WaitFor<TrainingLivePresenter>();
    EXPECT_FALSE(loop.IsEnabled || AssistOption::Current().IsFullAuto);
}

} // namespace
} // namespace Zav
