#include "client/data/saves/EventTipsSaveData.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/ui/events/bingo/BingoCardPanel.h"
#include "client/ui/events/bingo/BingoDraw.h"
#include "shared/masters/BingoCardMaster.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Each number is its square's index plus one; those of `open` are open.
std::vector<uint8_t> MakeCard(const std::vector<int>& open = {}) {
    std::vector<uint8_t> numbers;
    for (int square = 0; square < EventBingo::BingoNumberCount; ++square)
        numbers.push_back(std::ranges::count(open, square) ? 0 : uint8_t(square + 1));
    return numbers;
}

TEST(BingoDrawTest, FindsWhatIsCelebrated) {
    using enum CharacterVoiceType;
    struct Case {
        const char* name;
        std::vector<int> open, balls; // squares
        size_t lines, reaches;
        bool showsReaches;
        std::pair<CharacterVoiceType, int> voice;
    } cases[] = {
        {"nothing", {}, {0, 1}, 0, 0, false, {NoReach, 0}},
        {"a new reach", {0, 1, 2}, {3}, 0, 1, true, {Reach, 1}},
        {"an old reach", {0, 1, 2, 3}, {}, 0, 1, false, {NoReach, 0}},
        {"many old reaches", {0, 1, 2, 3, 5, 6, 7, 8, 10, 11, 12, 14, 15, 16, 17}, {}, 0, 9, false, {Reach, 4}},
        {"a line", {0, 1, 2, 3}, {4}, 1, 0, false, {Bingo, 1}},
        {"a line beside an old reach", {0, 1, 2, 3, 10, 11, 12}, {4}, 1, 1, true, {Bingo, 1}},
        {"more lines than can be said",
         {1, 2, 3, 5, 10, 14, 6, 17, 8, 15, 9, 13, 18},
         {0, 4, 19, 23},
         5,
         2,
         true,
         {Bingo, 3}},
    };
    for (const auto& [name, open, balls, lines, reaches, showsReaches, voice] : cases) {
        SCOPED_TRACE(name);
        std::vector<uint8_t> numbers;
        for (const int square : balls)
            numbers.push_back(uint8_t(square + 1));
        const BingoDraw draw(MakeCard(open), numbers);
        EXPECT_EQ(draw.NewLines.size(), lines);
        EXPECT_EQ(draw.Reaches.size(), reaches);
        EXPECT_EQ(draw.ShowsReaches(), showsReaches);
        EXPECT_EQ(std::pair(draw.VoiceType, draw.VoiceIndex), voice);
    }
}

TEST(BingoDrawTest, ASquareThatTwoReachesLackIsShownOnce) {
    // The first row and the first column lack the corner.
    const BingoDraw draw(MakeCard({1, 2, 3, 4, 5, 10, 14}), {20});
    EXPECT_THAT(draw.Reaches, ElementsAre(0, 5));
    EXPECT_THAT(draw.ReachSquares, ElementsAre(0));
    EXPECT_THAT(draw.HitSquares, ElementsAre(19));
}

class BingoCardPanelTest : public GameFixture {
  protected:
    static EventMaster::Row Event() { return EventMaster::Get(1); }

    /// Opens the panel with a draw of these squares' numbers on the first card.
    void Draw(const std::vector<int>& open, const std::vector<int>& squares, OrderedMap<int, int> rewards = {}) {
        const auto cards = std::make_shared<BingoCardTypeData>(
            BingoCardTypeData{{{.Numbers = MakeCard(open), .CardNumber = 1, .RemainingBingoBallNum = 75}}});
        BingoLottery draw{.Rewards = std::move(rewards)};
        for (const int square : squares)
            draw.BallNumbers.push_back(uint8_t(square + 1));
        Hold([cards, draw](Held) -> Task<> {
            const auto panel = co_await FullScreenPopupCreator::CreateAsync<BingoCardPanel>();
            co_await panel->ShowAsync(Event(), cards, draw);
        }).Forget();
    }
};

TEST_F(BingoCardPanelTest, ATapEndsOneStage) {
    Draw({0, 1, 2, 3, 10, 11, 12}, {4});
    Do({"wait AnimationSkipButton", "tap AnimationSkipButton", "wait BingoAnimation", "expect 1 Line Bingo",
        "tap AnimationSkipButton", "pause 0.3", "absent BingoAnimation/Plate", "tap AnimationSkipButton",
        "wait ReachAnimation", "expect 1 Line Reach", "tap AnimationSkipButton", "wait BingoCardPanel/CloseButton",
        "enabled NextCardButton", "expect \"74 / 75\"", "tap BingoCardPanel/CloseButton", "absent BingoCardPanel"});
}

TEST_F(BingoCardPanelTest, ADrawNeedsNoCharacter) {
    OverrideRows<EventSpecificBonusMaster>(R"({"EventId": 1, "CharacterIds": []})");
    Draw({}, {4});
    Do({"wait BingoCardPanel/CloseButton", "absent SdCharacter", "disabled NextCardButton",
        "tap BingoCardPanel/CloseButton", "absent BingoCardPanel"});
}

TEST_F(BingoCardPanelTest, AFullCardLeadsToTheNextOneAlsoAfterAFailure) {
    std::vector<int> all;
    for (int square = 0; square < EventBingo::BingoNumberCount; ++square)
        all.push_back(square);
    FailCall("GetBingoCardAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("ConditionNotSatisfied");
    Draw({}, all, {{1021, 1}});
    Do({"wait AnimationSkipButton", "dismiss AnimationSkipButton until BingoAcquiredRewardsPopup",
        "expect Special Bingo Card", "tap Popup/\"Close\"", "tap BingoCardPanel/CloseButton"});
    Answer("Completed the current BINGO Card.", "OK");
    Do({"tap Popup/\"OK\"", "enabled BingoCardPanel/CloseButton", "tap NextCardButton", "pause 1", "expect \"/ 75\"",
        "tap BingoCardPanel/CloseButton", "absent BingoCardPanel"});
}

/// The event top with the bingo's panel.
class EventBingoTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        EventTipsSaveData::Load().SetDisplayed(1);
    }
    void OpenTop() { Run(EventTopPresenter::LoadAsync(EventMaster::Get(1))); }
};

TEST_F(EventBingoTest, TheEventOpensAlthoughTheNextTypeIsRefused) {
    SetStock(StockMaster::SpecialBingoCardId, 0);
    FailCall("SetAutoNextBingoCardTypeAsync", ApiStatusCode::ConditionNotSatisfied);
    OpenTop();
    Do({"wait FreeLiveButton", "disabled Special"});
}

TEST_F(EventBingoTest, ARegularCardFollowsTheLastSpecialOne) {
    const auto isOn = [](std::string_view name) {
        return std::ranges::any_of(Scenes::FindAll<Toggle>(), [=](const auto& toggle) {
            return toggle->gameObject().Name() == name && toggle->IsOn();
        });
    };
    SetStock(StockMaster::SpecialBingoCardId, 1);
    OpenTop();
    Do({"tap Types/Special"});
    EXPECT_TRUE(isOn("Special"));
    Do({"tap BingoCardButton", "tap NextCardButton", "tap \"Select Card\"", "tap SpecialCard", "pause 1",
        "tap BingoCardPanel/CloseButton", "disabled Types/Special"});
    EXPECT_TRUE(isOn("Regular"));
    EXPECT_FALSE(isOn("Special"));
}

TEST_F(EventBingoTest, WithoutSpecialCardsTheRewardIsAnnounced) {
    ReplaceTable<BingoCardMaster>(
        R"([{"Id": 1, "MinCardNumber": 1, "LotNumberNeedPoint": 200, "RewardPhaseId": 2, "CardImageIDs": [1]}])");
    OpenTop();
    Do({"expect as a complete reward!", "absent AutoNextCardTypeParent", "tap ButtonBalloonPanel", "pause 0.5",
        "absent CanvasRewardText"});
}

} // namespace
} // namespace Zav
