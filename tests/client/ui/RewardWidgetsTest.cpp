/*
 * Tests the widgets and models that show rewards, items, cards and progress, against a few items
 * defined by the fixture and the player's own amounts. Many tests fill one widget several times in
 * a row, because cells are reused and must not keep a picture, mark or colour from before. Others
 * call plain functions such as MergeRewards or GetBeginnerMissionLink and need no widget.
 * ReadPopup returns the texts of the open popup and closes it as well.
 */
#include "client/app/ColorPreset.h"
#include "client/ui/cards/CardIconAndParametersView.h"
#include "client/ui/cards/premium/PremiumCardManager.h"
#include "client/ui/profile/ProfileView.h"
#include "client/ui/rewards/BgmDetailPopup.h"
#include "client/ui/rewards/RewardAcquisitionPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stocks/RequiredStockList.h"
#include "client/ui/stocks/StockDetailPopup.h"
#include "client/ui/stocks/UseItemSelectModel.h"
#include "client/ui/stocks/UsingNumberGauge.h"
#include "shared/masters/MissionMasters.h"
#include "tests/client/ui/WidgetTest.h"

namespace Zav {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::Pair;

class RewardWidgetsTest : public WidgetTest {
  protected:
    RewardWidgetsTest() {
        // The Exp values serve the item selection test: 100 and 30 for a choice between items,
        // 10000 for a very large total.
        Tables::Fill<StockMaster>(Format(R"([{{"Id": 11, "Name": "Rope", "MaxAmount": 9999, "Exp": 100, {0}}},
                                             {{"Id": 12, "Name": "Twine", "Exp": 30, {0}}},
                                             {{"Id": 13, "Name": "Cable", "Exp": 10000, {0}}}])",
                                         Running()));
    }
};

TEST(RewardMergeTest, SumsEqualRewardsInOrderOfFirstAppearance) {
    using enum RewardCategory;
    constexpr int Most = std::numeric_limits<int>::max();
    // Rewards are equal only if category, id and episode category agree. Stock 5 gives 100 + 75 =
    // 175, card 5 stays apart in spite of its id, and the two episodes are not merged. The sum for
    // stock 6 stops at the largest int instead of overflowing.
    const std::vector<Reward> received{{Stock, 5, 100},
                                       {Card, 5, 1},
                                       {Stock, 5, 75, true},
                                       {Episode, 1, 1, false, EpisodeCategory::Card},
                                       {Episode, 1, 1, false, EpisodeCategory::Event},
                                       {Stock, 6, Most},
                                       {Stock, 6, Most}};
    const auto merged = MergeRewards(received);
    std::vector<int> counts;
    for (const Reward& reward : merged)
        counts.push_back(reward.Num);
    EXPECT_THAT(counts, ElementsAre(175, 1, 1, 1, Most));
    // The flag was set on the second of the two merged rewards only and must survive the merge.
    EXPECT_TRUE(merged[0].NeedsPrefixFreeDiamond);
}

TEST_F(RewardWidgetsTest, RewardPopupShowsOneRewardLargeAndNothingForNone) {
    // With no rewards the call is finished at once and opens nothing.
    EXPECT_TRUE(RewardListPopup::ShowAsync("Gifts", "", {}).IsDone());
    auto shown =
        RewardListPopup::ShowAsync("Gifts", "", {{RewardCategory::Stock, 11, 1}, {RewardCategory::Stock, 11, 1}});
    // Two equal rewards are merged into one, which is then shown large with its amount and name.
    // The empty message adds no text of its own.
    EXPECT_THAT(ReadPopup(), ElementsAre("Gifts", "x2", Reward{RewardCategory::Stock, 11, 2}.NameAndNum(), "Close"));
    EXPECT_TRUE(shown.IsDone());
}

TEST_F(RewardWidgetsTest, OnlyReceivedRewardsAreCelebrated) {
    const std::vector<Reward> rewards{{RewardCategory::Stock, 11, 1}};
    RewardListPopup::ShowOfferAsync("Extras", rewards).Forget();
    // Waits for the popup first, since the absence of sparks would prove nothing before it is
    // open.
    Run([](Held) { return UntilPopupIsOpen(); });
    EXPECT_FALSE(Shows("Sparks"));
    Answer("Extras", "Close");
    RewardListPopup::ShowAsync("Gifts", "", rewards).Forget();
    Run([](Held) { return UntilPopupIsOpen(); });
    EXPECT_TRUE(Shows("Sparks"));
}

TEST_F(RewardWidgetsTest, RewardIconKeepsItsListenersWhenItIsRefilled) {
    auto& icon = Make<RewardIcon>();
    int clicks = 0;
    icon.OnClick().Subscribe([&] { ++clicks; });
    // Goes from a stock to a card and back, which changes the picture that takes the taps. The
    // listener is added once, so three clicks mean that each tap arrived exactly once.
    for (Reward reward :
         {Reward{RewardCategory::Stock, 11, 3}, {RewardCategory::Card, 2, 3}, {RewardCategory::Stock, 12}}) {
        icon.SetIconAsync(reward).Forget();
        RunFrames(30); // until the new picture takes taps
        Tap("RewardIcon");
        // The card has an amount of 3 too, but the badge of the stock icon must not keep or show
        // it.
        EXPECT_EQ(TextAt("StockIcon/Badge"), reward.Id == 11 ? "x3" : "");
    }
    EXPECT_EQ(clicks, 3);
}

TEST_F(RewardWidgetsTest, StockIconDropsThePictureAndMarksOfItsPreviousThing) {
    auto& icon = Make<StockIcon>();
    icon.SetIconAsync(3, true, RewardCategory::Card).Forget(); // still loading when it is replaced
    Run([&](Held) { return icon.SetIconAsync(2, true, RewardCategory::DuplicateCard); });
    // Gives the abandoned picture of card 3 time to arrive; it must not replace that of card 2.
    RunFrames(20);
    EXPECT_EQ(PictureAt("CardStackImage"), 2);
    EXPECT_FALSE(At("IconImage").GetComponent<Image>()->Sprite());

    Run([&](Held) { return icon.SetIconAsync(11); });
    EXPECT_FALSE(IsShown("CardStackImage") || IsShown("CardStackCoverImage") || IsShown("Stars"));
}

TEST_F(RewardWidgetsTest, ALongPressOpensTheDetailsOnlyWhereAllowed) {
    Player::Edit().Stocks()[11] = 1234;
    auto& icon = Make<StockIcon>();
    // The second argument decides whether a long press opens the details; it is left at its
    // default further down.
    icon.SetIconAsync(11, false).Forget();
    Tap("StockIcon", 45);
    EXPECT_FALSE(PopupRoot::AnyPopup());
    icon.SetIconAsync(11).Forget();
    Tap("StockIcon", 45);
    EXPECT_THAT(ReadPopup(), testing::IsSupersetOf({"Rope", "1,234"}));
}

TEST_F(RewardWidgetsTest, AnExpiringStockNamesItsRealEnd) {
    StockMaster stock;
    // The line with the expiration date is found by its text and dropped when the real end is
    // appended as the last line.
    stock.Summary = "Holds.\nExpiration Date：soon\nMostly.";
    // An end at the start of 2100 counts as no end at all, so the summary stays as it is.
    stock.EndDate = DateTime(2100, 1, 1);
    EXPECT_EQ(GetSummaryWithExpiry(stock), stock.Summary);
    stock.EndDate = DateTime(2099, 3, 4, 5, 6, 0);
    EXPECT_EQ(GetSummaryWithExpiry(stock), "Holds.\nMostly.\nValid until: 2099/03/04 05:06");
}

TEST_F(RewardWidgetsTest, ABeginnerMissionLinksToItsSongOrArgument) {
    Tables::Fill<CommandMaster>(
        R"([{"Id": 1, "Command": "scene:SingleMusicSelect"}, {"Id": 2, "Command": "scene:Home"}])");
    MissionDetailMaster mission;
    mission.CommandId = 1;
    mission.CommandArgument = "7";
    mission.RelatedMusicDifficulty = 3;
    // The song is the second condition value. With only one value the link falls back to the
    // argument, 7; with {5, 12} it names song 12 and difficulty 3.
    mission.ConditionValues = {5};
    EXPECT_EQ(GetBeginnerMissionLink(mission), "scene:SingleMusicSelect,7");
    mission.ConditionValues = {5, 12};
    EXPECT_EQ(GetBeginnerMissionLink(mission), "scene:SingleMusicSelect,12,3");
    // The condition values still hold a song, but only the command for the song selection uses it.
    mission.CommandId = 2;
    EXPECT_EQ(GetBeginnerMissionLink(mission), "scene:Home,7");
}

TEST_F(RewardWidgetsTest, ARequirementIsMetByExactlyItsAmount) {
    Player::Edit().Stocks()[11] = 10;
    Player::Edit().DuplicateCards()[2] = 1;
    auto& cell = Make<RequiredStockCell>();
    const auto color = [&] { return At("ItemNum").GetComponent<Label>()->Color(); };
    // Taken before the cell is first filled, to compare with once the shortage is over.
    const Color usual = color();
    cell.SetData(11, 11);
    EXPECT_FALSE(cell.IsEnough());
    EXPECT_EQ(color(), ColorPreset::Shortage);
    // The cell is refilled, not made anew, so it has to take back the shortage colour itself.
    cell.SetData(11, 10);
    EXPECT_TRUE(cell.IsEnough());
    EXPECT_EQ(color(), usual);
    // Counted among the duplicate cards, where the player has one of id 2, and not among the
    // stocks.
    cell.SetData(2, 1, RewardCategory::DuplicateCard);
    EXPECT_TRUE(cell.IsEnough());
}

TEST_F(RewardWidgetsTest, TheRecommendedItemsJustReachTheCap) {
    // Starts at 0 with a cap of 100. The recommendation prefers the smaller item: three of 12 give
    // 90, so a fourth is needed, and the resulting 120 is cut to 100. One of item 11 would have
    // fitted exactly but is not taken.
    StandardUseItemSelectModel choice(0, 100, {{11, 1}, {12, 5}});
    choice.SetRecommendedSelections();
    EXPECT_THAT(choice.GetUsedStocks(), ElementsAre(Pair(12, 4)));
    EXPECT_EQ(choice.CurrentValue(), 100);
    // Replaces the earlier selection instead of adding to it: 2 * 30 = 60.
    choice.SelectInBulk(60);
    EXPECT_THAT(choice.GetUsedStocks(), ElementsAre(Pair(12, 2)));
    choice.Reset(10);
    EXPECT_EQ(choice.CurrentValue(), 10);

    // 300,000 * 10,000 is 3,000,000,000, beyond the largest int of 2,147,483,647. Two items give
    // 20,000, so it takes three to reach 25,000.
    StandardUseItemSelectModel hoard(0, 25'000, {{13, 300'000}}); // more than 32 bits in all
    hoard.SetRecommendedSelections();
    EXPECT_THAT(hoard.GetUsedStocks(), ElementsAre(Pair(13, 3)));
}

TEST_F(RewardWidgetsTest, TheGaugeWritesProgressOrWhatIsMissing) {
    auto& gauge = Make<UsingNumberGauge>();
    // With progress the gauge writes 3/10, otherwise the missing 7 divided by the divisor, with
    // two decimals unless that is 1. A divisor of 0 gives 0.00.
    for (auto [showProgress, divisor, text] :
         {std::tuple(true, 1, "3/10"), {false, 1, "7"}, {false, 2, "3.50"}, {false, 0, "0.00"}}) {
        gauge.SetData(3, 10, showProgress, divisor);
        EXPECT_EQ(TextAt("Number"), text);
    }
    EXPECT_FLOAT_EQ(gauge.FillAmount(), 0.3f);
    // More than the goal is written as the goal itself.
    gauge.SetData(12, 10, true);
    EXPECT_EQ(TextAt("Number"), "10/10");
    // Nothing required counts as complete, which also avoids dividing 0 by 0.
    gauge.SetData(0, 0);
    EXPECT_EQ(gauge.FillAmount(), 1);
}

TEST_F(RewardWidgetsTest, ParametersAreColouredAgainstAnotherCard) {
    auto& view = Make<CardIconAndParametersView>();
    const auto color = [&] { return At("Total/Value").GetComponent<Label>()->Color(); };
    // The second card is the one compared with: card 2 has the higher total here and the lower one
    // against card 3 below.
    view.SetDataAsync(Give(2), Give(1), true).Forget();
    EXPECT_EQ(TextAt("Total/Value"), "600");
    EXPECT_EQ(color(), ColorPreset::ParameterUp);
    view.SetBaseDataAsync(Give(2), Give(3)).Forget();
    EXPECT_EQ(color(), ColorPreset::ParameterDown);
    // Without a card the values become dashes, and the colour of the last comparison has to go as
    // well.
    view.SetDataAsync(nullptr).Forget();
    EXPECT_EQ(TextAt("Heart/Value"), "---");
    EXPECT_EQ(color(), Color::White);
}

TEST_F(RewardWidgetsTest, APremiumCardLivesAsLongAsItsLastHolder) {
    auto& manager = PremiumCardManager::Instance();
    GameObject &first = GameObject::Create("First"), &second = GameObject::Create("Second");
    // The transform that is passed in becomes a holder. The second request for the same card
    // returns the existing object, which therefore has to outlive the first holder.
    const auto premium = manager.GetOrCreate(*Give(1), first.transform());
    EXPECT_EQ(manager.GetOrCreate(*Give(1), second.transform()), premium);
    first.Destroy();
    RunFrames(2);
    EXPECT_TRUE(premium);
    second.Destroy();
    RunFrames(2);
    EXPECT_FALSE(premium);
    // The manager must have forgotten the destroyed object, so this request creates a new one at
    // its starting position.
    EXPECT_EQ(manager.GetOrCreate(*Give(1), canvas.transform())->transform().LocalPosition(), Vector3(0, -120, 0));
}

} // namespace

} // namespace Zav
