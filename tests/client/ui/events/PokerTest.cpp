#include "client/data/saves/EventPokerSaveData.h"
#include "client/data/saves/EventTipsSaveData.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/results/events/LiveResultEventPresenter.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/PokerCharacterHandMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

/// A full hand waits on the server and on the client: a flush, which is worth 5 times its 100 coins.
class PokerTest : public GameFixture {
  protected:
    static constexpr int Event = 2;

    void SetUp() override {
        GameFixture::SetUp();
        const auto event = EventMaster::Get(Event);
        SetTime(event->StartDate.AddDays(1));
        EventTipsSaveData::Load().SetDisplayed(Event);
        ReplaceTable<PokerCharacterHandMaster>(
            R"([{"Id": 1, "Name": "The Buoy", "CoinAmount": 20, "CharacterIds": [1, 5]}])");
        poker.TotalPoint = 100;
        for (const int number : {2, 4, 6, 8, 10, 11, 13})
            poker.DrawCards.push_back({number, number > 10 ? 1 : 0, 3});
    }
    void OpenTop() {
        EventInfo info{.EventData = poker};
        AnswerCall("GetInfoAsync", ToMessagePack(info), 1);
        Run(EventTopPresenter::LoadAsync(EventMaster::Get(Event)));
    }
    void AnswerSettled() {
        EventPokerHoldOrChangeResponse settled{
            .DrawCards = poker.DrawCards, .TotalPoint = 100, .NewCards = {{3, 0, 1}, {5, 1, 5}}, .NewHandCoins = 0};
        AnswerCall("ConfirmHoldOrChangeAsync", ToMessagePack(settled), 1);
    }

    EventPokerData poker;
};

TEST_F(PokerTest, AChoiceIsForgottenWithItsEvent) {
    EventPokerSaveData choice;
    choice.Reset(2);
    choice.SetData(true);
    choice = EventPokerSaveData::Load();
    choice.Reset(2);
    EXPECT_TRUE(choice.IsSkipHoldOrChange());
    choice.Reset(9);
    EXPECT_FALSE(EventPokerSaveData::Load().IsSkipHoldOrChange());
}

TEST_F(PokerTest, AFullHandIsSettledWhenTheEventOpens) {
    AnswerSettled();
    OpenTop();
    Do({"wait EventPokerHoldOrChangePopup", "expect TotalCoinText/\"500\"", "expect Flush", "back", "pause 0.5",
        "tap Popup/\"Confirmation\"", "expect \"BET ×5 GET!\"", "tap TapButton", "pause 1", "tap TapButton",
        "expect Earned BET Coins ×500.", "tap Popup/\"OK\"", "pause 2", "absent TapButton", "tap \"Check cards\"",
        "expect Point/\"20\""});
}

TEST_F(PokerTest, TheWinIsAnnouncedAlsoWhenTheEventClosesDuringTheShow) {
    AnswerSettled();
    OpenTop();
    Do({"wait EventPokerHoldOrChangePopup", "tap Popup/\"Confirmation\"", "wait TapPrompt"});
    SetTime(EventMaster::Get(Event)->ReceptionCloseDate.AddMinutes(1));
    Do({"pause 2", "tap TapButton", "expect Earned BET Coins ×500.", "tap Popup/\"OK\"", "wait CountingNotice"});
}

TEST_F(PokerTest, ChangingACardOfTheHandIsAskedAbout) {
    OpenTop();
    Do({"wait EventPokerHoldOrChangePopup", "tap Card1/CardButton", "pause 1", "expect Card1/\"Change\"",
        "tap Popup/\"Confirmation\"", "expect Card Change Confirmation", "tap Popup/\"Cancel\"", "pause 0.5",
        "expect Card1/\"Change\""});
}

TEST_F(PokerTest, AFailureLeavesTheHandAndTheWaysOut) {
    FailCall("ConfirmHoldOrChangeAsync", ApiStatusCode::EventPokerHoldChangePeriodNotValid, 1);
    OpenTop();
    Do({"wait EventPokerHoldOrChangePopup", "tap Popup/\"Confirmation\"", "expect BET Coins cannot be earned",
        "tap Popup/\"OK\"", "pause 1", "absent TapButton", "enabled FoldButton"});
}

TEST_F(PokerTest, WhileTheCoinsAreCountedTheHandIsOnlyShown) {
    SetTime(EventMaster::Get(Event)->ReceptionCloseDate.AddHours(1));
    OpenTop();
    Do({"wait Showdown/Card7", "expect The coins are being counted.", "disabled CardCheckButton", "disabled FoldButton",
        "absent EventPoker/LiveButton", "absent CoinRankingButton", "absent HoldOrChangeSkip",
        "absent EventPokerHoldOrChangePopup", "absent EventFinishedMessage"});
}

TEST_F(PokerTest, ResultsSettleAHandWithoutAskingIfThePlayerWants) {
    EventPokerSaveData choice;
    choice.Reset(Event);
    choice.SetData(true);
    AnswerSettled();
    const auto data = LiveResultData::CreateMock();
    poker.CardsToFlip = 1;
    poker.ResultGetPoint = 10;
    data->LiveResult.EventData.at(0).EventData = poker;
    Run(LiveResultPresenterBase::LoadAsync<LiveResultEventPresenter>(data));
    Do({"wait Cutin", "absent EventPokerHoldOrChangePopup", "tap TapButton", "pause 1", "tap TapButton", "pause 1.5",
        "expect GetCoin/\"500\"", "pause 3", "expect The Buoy", "tap TapButton", "pause 1", "expect BetTotal/\"20\"",
        "wait FoldButton"});
}

} // namespace
} // namespace Zav
