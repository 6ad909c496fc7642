/*
 * Buys an upgrade for a club item and checks the edges around it: a refused purchase, too few
 * coins, and a player with nothing left to upgrade. The fixture starts with a level 1 item and 150
 * coins against a price of 100; tests call Prepare() again to change that. Opening the home screen
 * first gives the upgrade screen something to return to.
 */
#include "client/data/player/Player.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/club/ClubUpgradeItemPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "localserver/game/Player.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

constexpr int ItemId = 12001, Coins = 9901;
constexpr const char* Call = "IClubService/BuyItemAsync";

/// The player has one item, whose second level costs 100 coins.
class ClubUpgradeTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        Open<HomePresenter>();
        // Level 2 is the last row, so an item at that level cannot be upgraded any further.
        ReplaceTable<ClubItemDetailMaster>(R"({"DetailId": 1, "Level": 1, "TargetType": "All", "EffectValue": 1},
            {"DetailId": 1, "Level": 2, "TargetType": "All", "EffectValue": 2, "RequiredStockId1": 9901,
             "RequiredAmount1": 100})");
        Prepare(1, 150);
    }
    void Prepare(int level, int coins) {
        EditPlayer([=](LocalServer::Player& player) {
            player.data.ClubItems().clear();
            player.data.ClubItems()[ItemId] = std::make_shared<ClubItem>(ClubItem{.Id = ItemId, .Level = level});
            player.data.Stocks()[Coins] = coins;
        });
    }
};

TEST_F(ClubUpgradeTest, OnlyTheUpgradeButtonBuys) {
    Open<ClubUpgradeItemPresenter>();
    // Keeps hold of the item object from before the purchase. Reading the new level through it
    // later proves that the upgrade changed this object instead of replacing it.
    const auto item = Player::Data()->ClubItems().at(ItemId);
    // Opens the upgrade popup twice, with a step back in between. Neither opening may buy
    // anything.
    Do({"tap \"Tide Table\"", "tap \"Upgrade\"", "expect Level 2", "settle", "back", "absent \"Level 2\"",
        "tap \"Upgrade\"", "expect Level 2", "settle"});
    EXPECT_EQ(CountCalls(Call), 0);
    FailCall(Call, ApiStatusCode::ValueNotEnough, 1);
    ExpectError("ValueNotEnough");
    Do({"tap \"Upgrade\""});
    RunFrames(30);
    EXPECT_EQ(item->Level, 1);
    Do({"dismiss \"OK\" until \"Level 2\"", "tap \"Upgrade\"", "expect 2 of 2"});
    EXPECT_EQ(item->Level, 2) << "the player's own item, in place";
    EXPECT_EQ(Player::GetStockNum(Coins), 50);
    EXPECT_EQ(AskServer().ClubItems().at(ItemId)->Level, 2);
}

TEST_F(ClubUpgradeTest, TooFewCoinsLeaveOnlyTheWayBack) {
    // One coin below the price of 100.
    Prepare(1, 99);
    Open<ClubUpgradeItemPresenter>();
    Do({"tap \"Tide Table\"", "tap \"Upgrade\"", "expect Level 2", "disabled Popup/PrimaryTutorialButtonElement"});
}

TEST_F(ClubUpgradeTest, WithoutAnythingToUpgradeTheScreenStaysClosed) {
    Prepare(2, 0);
    SceneManager::LoadSceneAsync<ClubUpgradeItemPresenter>().Forget();
    Answer("There are no items that can be upgraded.", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(ClubUpgradeTest, AfterTheLastUpgradeThePlayerStillGetsBackPastTheScreen) {
    Open<ClubUpgradeItemPresenter>();
    Open<CardTopPresenter>();
    Prepare(2, 0);
    // The upgrade screen lies beneath the card screen when its last item is finished. Going back
    // still shows the message, but must end on that screen, so that another step back reaches
    // home.
    SceneManager::BackAsync().Forget();
    Answer("There are no items that can be upgraded.", "OK");
    WaitFor<ClubUpgradeItemPresenter>();
    Run(SceneManager::BackAsync());
    WaitFor<HomePresenter>();
}

} // namespace
} // namespace Zav
