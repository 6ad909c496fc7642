/*
 * Plays the training and limit break screens of one card against the local server, from the choice
 * of items to the result. SetUp gives the player a minimum card and ten of a single experience
 * item, so the numbers on screen, in the client's data and on the server can be foretold. The
 * tests compare the three after a success, a refusal by the server and an error in the animation.
 * Tests that depend on costs or rewards replace those tables before they open the screen.
 */
#include "client/data/player/Player.h"
#include "client/scenes/cards/upgrade/CardUpgradePresenter.h"
#include "client/scenes/cards/upgrade/LimitBreakPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/cards/CardParameterView.h"
#include "client/ui/upgrades/UpgradeStageViews.h"
#include "client/ui/upgrades/UpgradingLevelView.h"
#include "localserver/game/Player.h"
#include "shared/masters/CardItemMasters.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterRankRewardMaster.h"
#include "tests/support/GameFixture.h"

#include <gmock/gmock.h>

namespace Zav {
namespace {

constexpr int CardId = 10001, Note = 101;
constexpr const char* Call = "ICardService/UpgradeCardAsync";

class UpgradeScreensTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        Open<HomePresenter>(); // first, because it gives stocks
        // The other experience items are set to zero, so a recommendation can use nothing but Note
        // and its result is known.
        EditPlayer([](LocalServer::Player& player) {
            player.data.Cards()[CardId] = Card::CreateMinimumCard(CardId, CardIllustType::Normal);
            for (const auto& stock : StockMaster::GetList())
                if (stock->Category == StockCategory::Exp)
                    player.data.Stocks()[stock->Id] = stock->Id == Note ? 10 : 0;
        });
    }
    // The client's own card object, not a copy, so a pointer that is kept across an upgrade shows
    // the new values.
    static std::shared_ptr<Card> Own() { return Player::Data()->Cards().at(CardId); }
    template <class T> T& OpenForCard() {
        return Open<T>([](T& screen) { return screen.InitializeAsync(Own()); });
    }
    // Labels in different panels share a name, so the parent's name decides between them. The
    // search ends in an error when nothing matches, so a renamed label cannot pass unnoticed.
    static std::string TextOf(std::string_view parent, std::string_view name) {
        for (const auto& label : Scenes::FindAll<Label>())
            if (label->Name() == name && label->transform().Parent()->Name() == parent)
                return label->Text();
        throw Error("there is no such text");
    }
};

TEST_F(UpgradeScreensTest, ThePreviewEqualsTheResult) {
    OpenForCard<CardUpgradePresenter>();
    const auto shared = Own();
    Do({"tap RecommendButton"});
    // The preview has to be read before the confirmation, because the screen moves on and the card
    // itself changes.
    const std::string level = TextOf("Level", "AfterLevelText"), heart = TextOf("Heart", "After");
    EXPECT_EQ(level, "6"); // for 1000 experience
    Do({"tap ConfirmButton"});
    Answer("Use the selected item for Training", "OK");
    Do({"tap AnimationSkipButton", "wait ResultOkButton"});
    EXPECT_EQ(std::to_string(shared->Level.Value), level) << "the player's own card, in place";
    EXPECT_EQ(std::to_string(shared->GetParameters(*Player::Data())[0]), heart);
    EXPECT_EQ(AskServer().Cards().at(CardId)->Level.Exp, shared->Level.Exp);
    // The recommendation took all ten, which is why the screen below has nothing left to offer.
    EXPECT_EQ(Player::GetStockNum(Note), 0);
    Do({"tap ResultOkButton", "expect You have no items for this."});
}

TEST_F(UpgradeScreensTest, AnErrorInTheShowNeitherStopsNorRepeatsThePayment) {
    OpenForCard<CardUpgradePresenter>();
    Do({"tap Item/Plus", "tap ConfirmButton"});
    // The view goes missing after the choice but before the payment, so the animation that follows
    // must fail.
    Scenes::Find<UpgradeCharacterView>(true)->gameObject().Destroy();
    Answer("Use the selected item", "OK");
    Do({"dismiss Popup/\"OK\" until ResultOkButton", "tap ResultOkButton"});
    WaitFor<CardUpgradePresenter>();
    // One call and 10 - 1 = 9 items show that the payment went through once, despite the popups in
    // between.
    EXPECT_EQ(CountCalls(Call), 1);
    EXPECT_EQ(Player::GetStockNum(Note), 9);
}

TEST_F(UpgradeScreensTest, ARefusalChangesNothing) {
    OpenForCard<CardUpgradePresenter>();
    FailCall(Call, ApiStatusCode::ConditionNotSatisfied);
    ExpectError("");
    Do({"tap Item/Plus", "tap ConfirmButton"});
    Answer("Use the selected item", "OK");
    // The button must come back to life, or the player could not try again after a refusal.
    Do({"dismiss Popup/\"OK\"", "enabled ConfirmButton"});
    EXPECT_EQ(Own()->Level.Exp, 0);
    EXPECT_EQ(Player::GetStockNum(Note), 10);
}

TEST_F(UpgradeScreensTest, OneStepBackLeavesTheWholeChain) {
    OpenForCard<CardUpgradePresenter>();
    // The second upgrade screen is opened from the first, yet a single step back must skip both.
    OpenForCard<LimitBreakPresenter>();
    Do({"back"});
    WaitFor<HomePresenter>();
}

TEST_F(UpgradeScreensTest, AnItemThatPaysForTwoLimitBreaksShowsTheCostOfBoth) {
    constexpr int LargeItem = 303;
    // The row keeps its other fields. Its category matters, because the loop below gives stock to
    // items of the LimitBreak category.
    OverrideRows<StockMaster>(Format(R"({{"Id": {0}, "Exp": 20}})", LargeItem));
    ReplaceTable<LimitBreakItemMaster>(
        R"({"Id": 1, "RarityId": 3, "AttributeId": 1, "LimitBreakCount": 1, "StockId": 401, "Amount": 10},
           {"Id": 2, "RarityId": 3, "AttributeId": 1, "LimitBreakCount": 1, "StockId": 9901, "Amount": 700},
           {"Id": 3, "RarityId": 3, "AttributeId": 1, "LimitBreakCount": 2, "StockId": 401, "Amount": 10},
           {"Id": 4, "RarityId": 3, "AttributeId": 1, "LimitBreakCount": 2, "StockId": 9901, "Amount": 800})");
    EditPlayer([](LocalServer::Player& player) {
        for (const auto& stock : StockMaster::GetList())
            if (stock->Category == StockCategory::LimitBreak)
                player.data.Stocks()[stock->Id] = stock->Id == LargeItem ? 1 : 0;
        player.data.Stocks()[StockMaster::CoinId] = 2000;
    });
    OpenForCard<LimitBreakPresenter>();
    // Each step needs 10, so a single item worth 20 pays for two. The coins of both steps add up:
    // 700 + 800 = 1500.
    Do({"tap InBulkToggle", "tap Item/Plus", "expect RequiredStockList/\"1500\"", "tap ConfirmButton"});
    Answer("Use the selected item", "OK");
    Do({"tap SkipButton", "expect LIMIT BREAK Result"});
    EXPECT_EQ(Own()->LimitBreakCount, 2);
    // 2000 coins less the 1500 that were shown.
    EXPECT_EQ(Player::GetStockNum(StockMaster::CoinId), 500);
}

TEST_F(UpgradeScreensTest, GiftsLeaveTheNumberOfLimitBreaksAsChosen) {
    OpenForCard<LimitBreakPresenter>();
    Do({"tap InBulkToggle"}); // off
    // The stock changes while the screen is open. If the refresh turned the toggle on again, the
    // recommendation could cover more than one limit break.
    SetStock(Note, 20);
    Do({"settle", "tap RecommendButton", "tap ConfirmButton"});
    Answer("Use the selected item", "OK");
    Do({"tap SkipButton", "expect LIMIT BREAK Result"});
    EXPECT_EQ(AskServer().Cards().at(CardId)->LimitBreakCount, 1);
}

/// A card at its highest level keeps what it earns, so a limit break can raise the level and with it the rank.
TEST_F(UpgradeScreensTest, ALimitBreakShowsWhatTheNewRankBrings) {
    // The doubled braces are an escape of the format string and come out as single ones.
    ReplaceTable<CharacterRankRewardMaster>(
        Format(R"({{"Id": 1, "Rank": 49, "Category": "Stock", "RewardId": {0}, "Amount": 7, {1}}})", Note, Always));
    EditPlayer([](LocalServer::Player& player) {
        for (const auto& [id, card] : player.data.Cards())
            card->Affection = 0; // leaves this card as the whole rank
        Card& card = player.GetCard(CardId);
        // The experience lies far beyond the highest level, so the level can rise as soon as the
        // limit break raises that maximum.
        card.Level = {card.MaxLevel(), *card.LevelToExp(card.MaxLevel()) + 1'000'000};
        card.SkillLevel = {1, 0};
        card.Affection = 100;
        // A bonus would add to the rank and could put it past 49 before the limit break.
        player.data.Inventory.BonusDigRankLevel.clear();
    });
    OpenForCard<LimitBreakPresenter>();
    Do({"tap RecommendButton", "tap ConfirmButton"});
    Answer("Use the selected item", "OK");
    Do({"tap SkipButton"});
    // The reward popup comes before the result and has to be closed first.
    Answer("Dig Rank Reward", "Close");
    Do({"disabled Popup/\"Training\""});
    Answer("LIMIT BREAK Result", "Close");
    // The ten from SetUp and the seven of the reward for rank 49.
    EXPECT_EQ(Player::GetStockNum(Note), 17);
}

TEST_F(UpgradeScreensTest, WithoutCrystalsNothingIsOffered) {
    // The one cost row asks for stock 9901, so there is no crystal that the player could choose.
    ReplaceTable<LimitBreakItemMaster>(
        R"({"Id": 1, "RarityId": 3, "AttributeId": 1, "LimitBreakCount": 1, "StockId": 9901, "Amount": 5})");
    OpenForCard<LimitBreakPresenter>();
    Do({"expect will not be used", "enabled ConfirmButton"});
    EXPECT_FALSE(Shows("RecommendButton"));
    EXPECT_FALSE(Shows("Missing")) << "a caption without its gauge";
}

} // namespace
} // namespace Zav
