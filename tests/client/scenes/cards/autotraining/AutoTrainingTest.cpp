/*
 * Plays through automatic training from the home scene: choosing a deck, waiting, confirming and
 * looking at the results. Tap returns the task of the whole dialogue, so a test can keep it and
 * wait for its end, or let it go with Forget when the end doesn't matter. Start skips the deck
 * choice by asking the repository directly, after which SetTime moves the clock on, and the next
 * Tap finds a run to settle.
 */
#include "client/data/player/Player.h"
#include "client/scenes/cards/autotraining/AutoTrainingDeckSelectModule.h"
#include "client/scenes/cards/autotraining/AutoTrainingInterruptionConfirmModule.h"
#include "client/scenes/cards/autotraining/AutoTrainingPresentationLogic.h"
#include "client/scenes/cards/autotraining/AutoTrainingResultModule.h"
#include "client/scenes/cards/decks/DeckEditPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/app/WalkthroughTarget.h"
#include "localserver/game/Player.h"
#include "shared/masters/CharacterRankRewardMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

class AutoTrainingTest : public GameFixture {
  protected:
    void SetUp() override {
        GameFixture::SetUp();
        Open<HomePresenter>();
    }

    /// As the club's button does.
    Task<> Tap() { return AutoTrainingPresentationLogic::OnInputAutoTraining(); }
    void Start() { Run(AutoTrainingRepository::RequestStartAutoTraining(Player::Data()->MainDeck()->MainCardIds())); }
    // Reads the cached status, so it tells what the client believes after its last exchange and
    // asks the server nothing.
    static AutoTrainingState State() { return AutoTrainingRepository::GetAutoTrainingStatusCache()->AutoTrainingState; }
};

TEST_F(AutoTrainingTest, AnotherTapStartsNoSecondRun) {
    const int before = CountCalls("ICardService/GetAutoTrainingStatusAsync");
    // This first task stays open while the deck choice is shown, so the second tap meets a
    // dialogue in progress.
    Tap().Forget();
    Do({"wait AutoTrainingDeckSelect"});
    auto second = Tap();
    // The second task must end on its own, with the popup of the first still waiting for an
    // answer.
    RunUntil([&] { return second.IsDone(); });
    Do({"tap AutoTrainingDeckSelect/CancelButton", "absent AutoTrainingDeckSelect"});
    // Both taps together may ask for the status once; a second full pass would make it two calls.
    EXPECT_EQ(CountCalls("ICardService/GetAutoTrainingStatusAsync"), before + 1);
}

TEST_F(AutoTrainingTest, LeavingToEditADeckEndsTheRun) {
    auto run = Tap();
    Do({"tap UnitEditButton"});
    WaitFor<DeckEditPresenter>();
    // No button of the popup ends the dialogue here, so the change of scene has to finish the
    // task.
    RunUntil([&] { return run.IsDone(); });
    EXPECT_FALSE(IsShown<AutoTrainingDeckSelectModule>());
    Run(SceneManager::BackAsync());
    // A dialogue that was still pending would swallow this tap, as the test above shows. That it
    // leads to a running training proves the first one has ended.
    Tap().Forget();
    Do({"tap OkButton", "absent AutoTrainingDeckSelect"});
    EXPECT_EQ(State(), AutoTrainingState::Running);
}

/// The cards of a character count for the rank from a bond of 100 on.
TEST_F(AutoTrainingTest, ABondThatRaisesTheRankShowsWhatTheRankBrings) {
    ReplaceTable<CharacterRankRewardMaster>(
        Format(R"({{"Id": 1, "Rank": 10, "Category": "Stock", "RewardId": 1, "Amount": 7, {0}}})", Always));
    EditPlayer([](LocalServer::Player& player) {
        player.data.Inventory.BonusDigRankLevel.clear();
        for (const auto& [id, card] : player.data.Cards())
            card->Affection = 0;
        for (const int id : player.data.MainDeck()->MainCardIds()) {
            Card& card = player.GetCard(id);
            card.Level = {card.MaxLevel(), *card.LevelToExp(card.MaxLevel())};
        }
        // One member is a single point short of the 100 that count, while the other cards stand at
        // 0, so a small gain is enough to raise the rank.
        player.GetCard(player.data.MainDeck()->MainCardIds().front()).Affection = 99;
    });
    const int diamonds = Player::GetFreeDiamondNum();
    Start();
    SetTime(DateTimeHelper::Now().AddHours(1));
    auto run = Tap();
    Do({"tap ConfirmOKButton"});
    Answer("Dig Rank Reward", "Close");
    Do({"dismiss Popup/\"Close\" until AutoTrainingResult/CancelButton", "tap AutoTrainingResult/CancelButton"});
    RunUntil([&] { return run.IsDone(); });
    // Asks for at least the 7 of the reward row, so diamonds gained in other ways during the run
    // don't upset the test.
    EXPECT_GE(Player::GetFreeDiamondNum(), diamonds + 7);
}

TEST_F(AutoTrainingTest, EachMemberComesFromOutsideTheScreen) {
    EditPlayer([](LocalServer::Player& player) {
        // The members start at level 1 without experience, so that three hours bring level rises
        // to show.
        for (const int id : player.data.MainDeck()->MainCardIds())
            player.GetCard(id).Level = {1, 0};
    });
    Start();
    SetTime(DateTimeHelper::Now().AddHours(3));
    Tap().Forget();
    Do({"tap ConfirmOKButton", "enabled ResultOkButton"});
    // The reference is kept across the next tap, so the view must be reused for the following
    // member and not be created again.
    const RectTransform& member = WalkthroughTarget("AutoTrainingCardUpgrade/CharacterView").Find().rect();
    const float start = 1900;
    // The first member has already moved in from the start position, so its x is smaller.
    EXPECT_LT(member.AnchoredPosition().x, start);
    Do({"tap ResultOkButton"});
    // The exact comparison works because the next member is placed at the start position, not
    // moved towards it.
    RunUntil([&] { return member.AnchoredPosition().x == start; });
}

TEST_F(AutoTrainingTest, ATrainingPaysForWholeHours) {
    struct Case {
        double hours;
        const char* shows;
        bool hasResult;
    };
    // Half an hour holds no whole hour and pays nothing, while three hours pay 300 experience. The
    // clock isn't set back between the rounds: each adds its hours to the time reached so far.
    for (const Case& each : {Case{0.5, "no results can be obtained", false}, Case{3, "Experience Gained: 300", true}}) {
        Start();
        SetTime(DateTimeHelper::Now().AddHours(each.hours));
        auto run = Tap();
        Do({std::string("expect ") + each.shows, "tap ConfirmOKButton"});
        // Without a result the dialogue is over after the confirmation, and waiting for the result
        // popup would fail.
        if (each.hasResult)
            Do({"dismiss OkButton or Popup/\"OK\" until AutoTrainingResult/CancelButton",
                "tap AutoTrainingResult/CancelButton"});
        RunUntil([&] { return run.IsDone(); });
        // Both outcomes must end the run, also because the next round calls Start again.
        EXPECT_EQ(State(), AutoTrainingState::Idle);
        EXPECT_FALSE(IsShown<AutoTrainingResultModule>());
    }
}

} // namespace
} // namespace Zav
