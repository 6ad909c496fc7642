#include "client/api/DateTimeHelper.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/saves/VadozaderSaveData.h"
#include "client/ui/fanactivity/VadozaderTicketView.h"
#include "localserver/features/fanactivity/Attempts.h"
#include "shared/masters/VadozaderMasters.h"
#include "shared/services/IVadozaderService.h"
#include "tests/client/live/DeckSelectTest.h"

namespace Zav {
namespace {

/// The free attempts of the day are used up. One costs 10 of the 40 paid diamonds.
class VadozaderAttemptsTest : public DeckSelectTest {
  protected:
    VadozaderAttemptsTest() {
        ReplaceTable<VadozaderFreePlayCountMaster>(Format(R"({{"Id": 1, "MaxPlayCount": 5, {0}}})", Always));
        OverrideRows<CommonValueMaster>(R"({"Type": "VadozaderPlayCountRecoveryCost", "Value": 10})");
    }
    void SetUp() override {
        DeckSelectTest::SetUp();
        SetAttempts({.usedToday = 5});
        VadozaderSaveData::Delete();
    }

    void SetAttempts(const LocalServer::FanAttempts& attempts) {
        EditPlayer([&](auto& player) { player.template State<LocalServer::FanAttempts>() = attempts; });
    }
    VadozaderPlayCountData GetCounts() {
        return *Run(ApiClient::Create<IVadozaderService>().GetAvailablePlayCountAsync());
    }
    int GetPaidDiamonds() { return AskServer().Stocks().at(PaidDiamond); }
    /// Buys one attempt in the popups that a purchase button has opened.
    void Buy() {
        Answer("Purchase Attempts", "Purchase");
        Answer("Quantity: 1", "OK");
        Answer("Purchased 1 Attempt.", "OK");
    }
    std::string StripText() { return Scenes::Find<VadozaderTicketView>()->GetComponentsInChildren<Label>()[1]->Text(); }
};

TEST_F(VadozaderAttemptsTest, WhoeverBacksOutOfAQuestionLosesNothing) {
    OpenScreen();
    const auto expectNothingSpent = [&](int attempts) {
        Do({"settle"});
        EXPECT_TRUE(CanStart());
        EXPECT_EQ(GetCounts().RemainingPaidPlayCount, attempts);
        EXPECT_EQ(GetPaidDiamonds(), 40);
        EXPECT_EQ(GetServerVoltage(), 10);
    };
    TapStart();
    Answer("Not enough attempts", "Close");
    expectNothingSpent(0);
    TapStart();
    Answer("Not enough attempts", "Go to Purchase");
    Answer("Purchase Attempts", "Cancel");
    Answer("Not enough attempts", "Go to Purchase");
    Answer("Purchase Attempts", "Purchase");
    Answer("Quantity: 1", "Cancel");
    Answer("Not enough attempts", "Close");
    expectNothingSpent(0);

    SetAttempts({.usedToday = 5, .paid = 2});
    TapStart();
    Do({"expect Confirm Use of Attempts", "tap Popup/\"Purchase\""});
    Answer("Purchase Attempts", "Cancel");
    Do({"escape"});
    expectNothingSpent(2);
}

TEST_F(VadozaderAttemptsTest, APaidAttemptIsSpentOnlyByTheStartThatWasAskedFor) {
    SetAttempts({.usedToday = 5, .paid = 2});
    OpenScreen();
    TapStart();
    FailCall("StartSoloLiveAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("ConditionNotSatisfied");
    Answer("Confirm Use of Attempts", "Spend and\nStart");
    RunUntil([] { return !PopupTexts().empty(); });
    StopFailing();
    VadozaderUtility::SetAutoConsumePaidPlayCount(false);
    OpenScreen();
    TapStart();
    Answer("Confirm Use of Attempts", "Start\nWithout Spending");
    WaitFor<SingleLivePresenter>();
    EXPECT_EQ(GetCounts().RemainingPaidPlayCount, 2);
}

TEST_F(VadozaderAttemptsTest, AttemptsBoughtOnTheWayReachTheStripAndCanBeSpentAtOnce) {
    OpenScreen();
    EXPECT_EQ(StripText(), "0/5");
    TapStart();
    Do({"tap SkipDisplayToggle"}); // silences the question for later starts, not for this one
    Answer("Not enough attempts", "Go to Purchase");
    Answer("Purchase Attempts", "Cancel");
    Answer("Not enough attempts", "Go to Purchase");
    Buy();
    Answer("Confirm Auto-Use of Attempts", "Don't Allow");
    Do({"expect Confirm Use of Attempts"});
    EXPECT_EQ(StripText(), "1");
    Answer("Confirm Use of Attempts", "Spend and\nStart");
    WaitFor<SingleLivePresenter>();
    EXPECT_EQ(GetCounts().RemainingPaidPlayCount, 0);
    EXPECT_EQ(GetPaidDiamonds(), 30);
}

TEST_F(VadozaderAttemptsTest, TheNextLiveAfterARehearsalShowsTheStrip) {
    startInfo->IsRehearsal = true; // as the results hand it over for the next live
    OpenScreen();
    EXPECT_EQ(StripText(), "0/5");
}

TEST_F(VadozaderAttemptsTest, TheServerKnowsTheSwitchForAutomaticUseAsItWasLeft) {
    VadozaderSaveData::Load().IsFirstPurchaseDone();
    OpenScreen();
    Do({"tap PlayCountConfirmButton", "tap AutoConsumeToggle", "tap Popup/\"Go to Purchase\""});
    Buy();
    EXPECT_TRUE(GetCounts().IsAutoUsePlayCount);
    Do({"tap AutoConsumeToggle"});
    Answer("Tessel Ticket Acquisition Attempts", "Close");
    Do({"settle"});
    EXPECT_FALSE(GetCounts().IsAutoUsePlayCount);
    EXPECT_EQ(StripText(), "1");
}

TEST_F(VadozaderAttemptsTest, AnAttemptThatWasBoughtIsShownEvenIfItsAutomaticUseCannotBeAllowed) {
    OpenScreen();
    Do({"tap PlayCountConfirmButton", "tap Popup/\"Go to Purchase\""});
    FailCall("SetAutoUsePlayCountAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("SetAutoUsePlayCountAsync");
    Buy();
    Answer("Confirm Auto-Use of Attempts", "Allow");
    Answer("not possible at the moment", "OK");
    EXPECT_EQ(StripText(), "1");
    EXPECT_FALSE(*VadozaderUtility::AutoConsumePaidPlayCount);
}

TEST_F(VadozaderAttemptsTest, ABoostCountsDownInMinutesAndThenMakesRoomForTheNext) {
    OverrideRows<StockMaster>(R"({"Id": 980009, "RecoveryAmount": 65})");
    SetStock(980009, 2);
    OpenScreen();
    Do({"tap BoostItemUseButton", "tap BoostStockSelectionGridList/StockIcon"});
    Answer("Ship's Bell", "Use");
    Answer("The boost starts now", "OK");
    Answer("Used Ship's Bell.", "OK");
    Do({"expect 64:5", "disabled BoostItemUseButton"});
    SetTime(DateTimeHelper::Now().AddHours(2));
    Do({"enabled BoostItemUseButton", "absent BoostEffectTimeText"});
}

} // namespace
} // namespace Zav
