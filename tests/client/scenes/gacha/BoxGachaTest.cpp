/*
 * Replaces the rows of box gacha 7000 and drives its screen, its links and the popup that chooses
 * a featured reward. A test first queues the server's answer or failure, then loads the screen and
 * taps, because loading already asks for the status. The expected numbers follow from the replaced
 * rows and from the number of rewards passed to OpenBox.
 */
#include "client/api/RpcException.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/data/player/Player.h"
#include "client/scenes/gacha/box/BoxGachaPopups.h"
#include "client/scenes/gacha/box/BoxGachaPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/wire/MessagePack.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

/// The box gacha 7000 has one box with coins, a price of one coin, and two featured rewards.
class BoxGachaTest : public GameFixture {
  protected:
    BoxGachaTest() {
        OverrideRows<BoxGachaMaster>(R"({"Id": 7000, "TableIds": [7000], "JackpotTableId": 7001, "StockId": 9901,
                                         "StockAmount": 1, "CardId": 40001, "BackgroundCard": 0})");
        OverrideRows<BoxGachaTableMaster>(R"(
            {"Id": 7001, "TableId": 7000, "Category": 1, "RewardId": 102, "Amount": 1, "MaxCount": 30},
            {"Id": 7002, "TableId": 7001, "Category": 1, "RewardId": 103, "Amount": 1, "MaxCount": 1},
            {"Id": 7003, "TableId": 7001, "Category": 6, "RewardId": 1, "Amount": 1, "MaxCount": 1})");
    }

    static Task<> LoadAsync() {
        return SceneManager::LoadSceneAsync<BoxGachaPresenter>(
            [](BoxGachaPresenter& screen) { return screen.InitializeAsync(BoxGachaMaster::Get(7000), ""); });
    }
    // The number includes the featured reward 7002: 20 becomes 19 coin rewards plus 1, and 1
    // leaves only the featured one. The answer must be queued before the load that asks for it.
    BoxGachaPresenter& OpenBox(int left) {
        AnswerCall("IBoxGachaService/GetStatusAsync",
                   ToMessagePack(BoxGachaStatus{1, {{7001, left - 1}, {7002, 1}}, 7002}));
        Run(LoadAsync());
        return WaitFor<BoxGachaPresenter>();
    }
    static Button& FindButton(const Component& in, std::string_view name) {
        for (const auto& button : in.GetComponentsInChildren<Button>(true))
            if (button->gameObject().Name() == name)
                return *button;
        throw Error("no such button");
    }
};

TEST_F(BoxGachaTest, TheSecondButtonDrawsWhatIsLeftUpToTen) {
    // Ten is the upper bound, so 25 left still offers 10, while 3 left offers 3. With a single
    // reward left the button is disabled and returns to its usual text.
    for (const auto& [left, text, canDraw] :
         {std::tuple(1, "Draw 10 times", false), std::tuple(3, "Draw 3 times", true),
          std::tuple(25, "Draw 10 times", true)}) {
        const Button& button = FindButton(OpenBox(left), "Ten");
        EXPECT_EQ(button.GetComponentInChildren<Label>()->Text(), text) << left;
        EXPECT_EQ(button.IsInteractable(), canDraw) << left;
        StopFailing();
    }
}

TEST_F(BoxGachaTest, AnOldLinkSaysThatTheEventIsOver) {
    for (const char* link : {"scene:BoxGacha,6999,1", "scene:BoxGacha"}) {
        CustomHrefCommand::Execute(link);
        Answer("has ended", "OK");
        // Only the second link meets an empty table; the first one fails on an id that has no row.
        ReplaceTable<BoxGachaMaster>("[]");
    }
}

TEST_F(BoxGachaTest, TappingTwiceDrawsOnce) {
    Button& button = FindButton(OpenBox(20), "One");
    AnswerCall("IBoxGachaService/DrawAsync", ToMessagePack(BoxGachaResponse{{}, {7001}}));
    button.Click();
    button.Click();
    Answer("left: 19", "Close");
    // Gives a second call the time to arrive before the calls are counted.
    Do({"pause 1"});
    EXPECT_EQ(CountCalls("IBoxGachaService/DrawAsync"), 1);
}

TEST_F(BoxGachaTest, TheCharacterSpeaksWithoutABubble) {
    OpenBox(20);
    EXPECT_FALSE(Scenes::Find<CharacterModule>()->IsMessagePlaying()) << "the first tap would only complete it";
}

TEST_F(BoxGachaTest, AnEmptyBoxIsFollowedByAFullOne) {
    OpenBox(1);
    AnswerCall("IBoxGachaService/DrawAsync", ToMessagePack(BoxGachaResponse{{}, {7002}}));
    // The new box lists 30 coin rewards and no chosen featured reward, yet the screen counts 31:
    // the one still to be chosen belongs to the total.
    AnswerCall("IBoxGachaService/ShiftNextBoxAsync", ToMessagePack(BoxGachaStatus{2, {{7001, 30}}, 0}));
    Do({"disabled Next", "tap One"});
    Answer("Got them all!", "Close");
    Do({"disabled Again", "tap Back", "tap Next", "expect \"Current BOX STEP: 2\"", "expect 31/31", "enabled Choose"});
}

TEST_F(BoxGachaTest, ARefusedDrawReloadsTheBox) {
    Button& button = FindButton(OpenBox(20), "One");
    FailCall("IBoxGachaService/DrawAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("DrawAsync");
    button.Click();
    Answer("not possible", "OK");
    // One call came from opening the screen, the other from the reload after the refusal.
    EXPECT_EQ(CountCalls("IBoxGachaService/GetStatusAsync"), 2);
    EXPECT_TRUE(button.IsInteractable());
}

TEST_F(BoxGachaTest, ThePlayerIsLedHomeWhenTheEventIsOver) {
    FailCall("IBoxGachaService/GetStatusAsync", ApiStatusCode::TermsNotValid);
    // The load is started but not awaited, since it stays open until the message is answered; only
    // then does it end with the exception.
    auto load = LoadAsync();
    Answer("The event has ended.", "OK");
    EXPECT_THROW(Run(std::move(load)), RpcException);
    WaitFor<HomePresenter>();
}

TEST_F(BoxGachaTest, AnIconDoesNotSelectWhatThePlayerCannotReceive) {
    // Owning honor 1 rules out row 7003, the second entry of the list. Row 7002 stays selectable
    // and is the id the popup returns.
    Player::Edit().Inventory.Honors.insert(1);
    const auto popup = Run(PopupCreator::CreateAsync<BoxGachaSelectJackpotPopup>());
    auto choice = popup->ShowAsync({BoxGachaTableMaster::Get(7002), BoxGachaTableMaster::Get(7003)});
    Do({"tap 1/StockIcon", "disabled \"Select\"", "tap 0/StockIcon", "enabled \"Select\""});
    Do({"tap \"Select\"", "tap \"OK\""});
    EXPECT_EQ(Run(std::move(choice)), 7002);
}

} // namespace
} // namespace Zav
