/*
 * Plays the sugoroku board against the local server. Most tests start a run, rewrite its state on
 * the server so that the pin stands just before the situation of interest, and open the board,
 * which has to pick the run up from there. Steps on the screen then move it on, and the result is
 * read back from the server rather than from the picture. One test plays a whole map with a simple
 * loop that reacts to whatever is shown.
 */
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/screens/TipsSaveData.h"
#include "client/app/textures/CardTextures.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/board/SugorokuMapCharacterImage.h"
#include "client/scenes/sugoroku/board/SugorokuMapView.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/scenes/sugoroku/live/SugorokuMusicSelectPresenter.h"
#include "engine/core/Text.h"
#include "localserver/features/sugoroku/Run.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/ISugorokuService.h"
#include "tests/support/GameFixture.h"
#include "tests/support/SugorokuDeck.h"

namespace Zav {
namespace {

using LocalServer::SugorokuRun;

class SugorokuBoardTest : public GameFixture {
  protected:
    static constexpr int Map = 101, Far = 102;

    /// Begins a run with the pin on a block and cards of so many steps, and changes it.
    void Begin(int gridId, int steps, std::function<void(SugorokuRun&)> edit = nullptr) {
        const auto service = ApiClient::Create<ISugorokuService>();
        // The deck has to be stored before the start, and the run has to exist before the edit
        // below, which looks it up with at.
        Run(service.ModifyMemberDeckAsync(Map, MakeSugorokuDeck(*Player::Data())));
        Run(service.SugorokuStartAsync({.MapId = Map}));
        EditPlayer([&](LocalServer::Player& player) {
            SugorokuRun& run = player.State<LocalServer::SugorokuState>().runs.at(Map);
            run.gridId = gridId;
            // Removes the figures that the start has placed, so that no story interrupts a move
            // unless the test puts someone there.
            run.characters.clear();
            for (auto& card : run.hand)
                card.MoveCount = steps;
            // Comes last, so that a test can overrule the values set above.
            if (edit)
                edit(run);
        });
    }

    // Stores the board among the scenes whose tips were seen, since tips would cover the buttons.
    // This happens when the initializer is made, before the scene loads.
    SceneManager::Initializer<SugorokuMapViewPresenter> MakeBoard(int map) {
        TipsSaveData tips;
        tips.SceneNames = {"SugorokuMapView"};
        tips.Save();
        return [map](SugorokuMapViewPresenter& screen) { return screen.InitializeAsync(map, false); };
    }
    SugorokuMapViewPresenter& OpenBoard(int map = Map) { return Open<SugorokuMapViewPresenter>(MakeBoard(map)); }

    // A card takes two taps, with a pause for the first to take effect.
    void PlayCard() { Do({"tap Hand/Card1", "pause 0.5", "tap Hand/Card1"}); }
    /// Until the player can go on.
    void WaitForTurn() { Do({"enabled Hand/Card2", "enabled BackButton/Button"}); }
    // Asks the server, so the answer does not depend on what the board has drawn so far.
    SugorokuMapStatusResponse AskStatus() {
        return Run(ApiClient::Create<ISugorokuService>().GetMapStatusAsync(Map, false));
    }
};

TEST_F(SugorokuBoardTest, MembersGrowOnATrainingBlockAndTheDeckPanelFollows) {
    // Three steps from block 9 lead to block 12, where the members train.
    Begin(9, 3);
    OpenBoard();
    Do({"expect Deck/\"(+0.00% / +30.00%)\""});
    PlayCard();
    WaitForTurn();
    EXPECT_EQ(AskStatus().CurrentGridId, 12);
    const auto& card = *Player::Data()->Cards().at(MakeSugorokuDeck(*Player::Data())[0]);
    // The growth is read through this pointer below, so without it the test must stop.
    ASSERT_TRUE(card.SugorokuUpdateParameter);
    Do({Format("expect Deck/\"(+{0:0.00}% / +30.00%)\"", card.SugorokuUpdateParameter->UpRateToDouble())});
}

TEST_F(SugorokuBoardTest, AMoveGoesOnWhereItStoppedAtABranch) {
    // The state of a move cut short: card 2 has been played and two steps are left at the branch
    // on block 4. Choosing node 15 uses one and block 16 the other. Looking around in between must
    // bring the choice back.
    Begin(4, 3, [](SugorokuRun& run) {
        run.status = SugorokuStatusFlag::Move;
        run.playedCardId = 2;
        run.leftMoveCount = 2;
    });
    OpenBoard();
    Do({"wait ChoiceMessage", "tap EndLookButton", "tap BeginLookButton", "wait ChoiceMessage", "tap MapNode_15"});
    Answer("Claimed rewards!", "Close");
    WaitForTurn();
    EXPECT_EQ(AskStatus().CurrentGridId, 16);
    EXPECT_EQ(AskStatus().HandActionCards.size(), 4u);
}

TEST_F(SugorokuBoardTest, AQuestionIsAskedWhenTheBoardOpensAgain) {
    // The run waits for the draw of a question. The board has to make that call by itself on
    // opening, and once.
    Begin(4, 3, [](SugorokuRun& run) { run.status = SugorokuStatusFlag::BeforeQuestionLots; });
    OpenBoard();
    RunUntil([&] { return CountCalls("SugorokuQuestionLotsAsync") == 1; });
    Do({"wait QuestionCloud"});
}

/// The program was closed after the live had begun, or before its growth was shown.
TEST_F(SugorokuBoardTest, ALiveThatWasLeftEndsWhenTheBoardOpens) {
    // On blocks 7 and 8 the block itself tells the kind of live, while block 4 holds a question
    // and needs the field below. A live that was left running counts as lost where there is an
    // opponent, on block 8 or under Versus, and then a message must be answered.
    struct Case {
        int gridId;
        SugorokuStatusFlag status;
        SugorokuBlockType question; // what the question under the pin turned into
        bool isDefeat;
    } cases[] = {
        {7, SugorokuStatusFlag::Live, {}, false},
        {7, SugorokuStatusFlag::EndLive, {}, false},
        {8, SugorokuStatusFlag::Live, {}, true},
        {4, SugorokuStatusFlag::Live, SugorokuBlockType::Versus, true},
        {4, SugorokuStatusFlag::EndLive, SugorokuBlockType::ShortLive, false},
    };
    // One run serves all cases. Each of them sets the position, status, question and songs again,
    // so nothing carries over from the case before.
    Begin(1, 1);
    for (const auto& [gridId, flag, question, isDefeat] : cases) {
        SCOPED_TRACE(Format("block {0}, {1}", gridId, flag));
        EditPlayer([&](LocalServer::Player& player) {
            SugorokuRun& run = player.State<LocalServer::SugorokuState>().runs.at(Map);
            run.gridId = gridId;
            run.status = flag;
            run.questionBlockType = question;
            run.lives = {{.MusicId = 110001, .EnemyId = 1}};
        });
        OpenBoard();
        if (isDefeat)
            Answer("You lost this one", "OK");
        WaitForTurn();
        EXPECT_EQ(AskStatus().StatusFlag, SugorokuStatusFlag::None);
    }
}

TEST_F(SugorokuBoardTest, ABusCarriesThePinToTheOtherEndOfAWarp) {
    // The card has five steps. The way over node 23 and the warp ends on block 18 only if the ride
    // itself is free.
    Begin(6, 5);
    OpenBoard();
    PlayCard();
    Do({"tap MapNode_23", "tap WarpBus/SkipButton"}); // the warp costs no step
    WaitForTurn();
    EXPECT_EQ(AskStatus().CurrentGridId, 18);
}

TEST_F(SugorokuBoardTest, ARefusedMoveLoadsTheBoardAgain) {
    Begin(9, 1);
    // The handle turns empty when the old board is destroyed. Without waiting for that, WaitFor
    // could find the board that is about to go.
    const Ptr<SugorokuMapViewPresenter> board = OpenBoard();
    FailCall("MoveToAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("ISugorokuService/MoveToAsync");
    PlayCard();
    RunUntil([&] { return !board; });
    WaitFor<SugorokuMapViewPresenter>();
    Answer("", "OK");
    WaitForTurn();
    // The refused move must not have shifted the pin.
    EXPECT_EQ(AskStatus().CurrentGridId, 9);
}

TEST_F(SugorokuBoardTest, WhoeverStandsOnABlockTellsAStoryOnce) {
    // The figure stands on the very block that one step from 9 reaches. Begin has cleared the
    // others, so exactly one is found before the story and none after it.
    Begin(9, 1, [](SugorokuRun& run) { run.characters[10] = {.CharacterId = 1, .ClothId = 10001}; });
    OpenBoard();
    PlayCard();
    EXPECT_EQ(Scenes::FindAll<SugorokuMapCharacterImage>().size(), 1u);
    Do({"wait ADV within 60", "tap Menu/OpenButton", "tap SkipButton"});
    WaitForTurn();
    EXPECT_EQ(CountCalls("ReadEpisodeAsync"), 1);
    EXPECT_TRUE(Scenes::FindAll<SugorokuMapCharacterImage>().empty()); // gone home
}

TEST_F(SugorokuBoardTest, AFigureWearsTheCostumeThatItsCardShares) {
    // Card 10002 borrows the costume of card 20001, so the figure must show the picture of 20001
    // although the run names 10002.
    OverrideRows<CardMaster>(R"({"Id": 10002, "ClothCardId": 20001})");
    Begin(9, 1, [](SugorokuRun& run) { run.characters[10] = {.CharacterId = 1, .ClothId = 10002}; });
    OpenBoard();
    const auto picture = Scenes::FindAll<SugorokuMapCharacterImage>().at(0)->GetComponentInChildren<RawImage>();
    EXPECT_EQ(picture->Texture(), Run(LoadSDImageAsync(Card::SDPose::Normal, 20001, true)));
}

TEST_F(SugorokuBoardTest, MembersKeepTheirGrowthIfTheStoryOfTheBlockIsDamaged) {
    // Block 12 is the training block again, this time one step away and with a figure on it. Its
    // story fails on the damaged script, and the growth must be there all the same.
    Begin(11, 1, [](SugorokuRun& run) { run.characters[12] = {.CharacterId = 1, .ClothId = 10001}; });
    AddDownload("adv/ondemand/scenario/sce_10002130001.txt", "{ Main\n［Live2Dキャラ表示：Ilka］\n}");
    ExpectError("sce_10002130001:Main");
    ExpectError("Live2Dキャラ表示");
    OpenBoard();
    PlayCard();
    Answer("An error has occurred", "Close");
    WaitForTurn();
    EXPECT_TRUE(Player::Data()->Cards().at(MakeSugorokuDeck(*Player::Data())[0])->SugorokuUpdateParameter);
}

/// Takes whatever the board offers, and opens it again at any moment. Every song counts as won.
TEST_F(SugorokuBoardTest, ARunCanBePlayedToTheGoal) {
    // Stories are skipped, so the loop below need not deal with their scenes.
    SugorokuSaveData settings;
    settings.ADVSkipType = SugorokuADVSkipType::Skip;
    settings.Save();
    const auto service = ApiClient::Create<ISugorokuService>();
    Run(service.ModifyMemberDeckAsync(Far, MakeSugorokuDeck(*Player::Data(), {4, 8})));
    EditPlayer([](LocalServer::Player& player) { player.State<LocalServer::SugorokuState>().moveCount = -1000; });
    // Clicks every button that can react and whose path contains the text, and tells whether there
    // was one. The loop uses the answer to fall through to its next choice.
    const auto click = [](std::string_view path) {
        bool isDone = false;
        for (const auto& button : Scenes::FindAll<Button>())
            if (button->CanReact() && Contains(button->gameObject().FullPath(), path)) {
                button->Click();
                isDone = true;
            }
        return isDone;
    };
    // The board may lead on to a song at once, without waiting for the player.
    const auto open = [&] { Run(SceneManager::LoadSceneAsync<SugorokuMapViewPresenter>(MakeBoard(Far))); };
    open();
    for (int action = 0; !IsShown<SugorokuMapSelectPresenter>(); ++action) {
        // Bounds the loop, so that a board that got stuck fails with a description instead of
        // running for ever.
        ASSERT_LT(action, 3000) << DescribeState();
        RunFrames(10);
        // Reopens the board in rounds 13, 27, 41 and so on, even in the middle of an animation,
        // which is why this comes before the check for idleness. An empty deck means there is no
        // run to reopen.
        if (action % 14 == 13 && !Run(service.GetMemberDeck(Far)).CardIds.empty())
            open();
        if (!IsIdle())
            continue;
        // Popups come first, as they lie over the rest. The last button is the one that is
        // pressed.
        if (PopupRoot::AnyPopup()) {
            if (const auto buttons = Buttons(); !buttons.empty() && buttons.back()->Button().CanReact())
                buttons.back()->Button().Click();
        } else if (IsShown<SugorokuMusicSelectPresenter>()) {
            // Instead of playing the song, the run is set to a won live whose end has not been
            // shown, and the reopened board carries on from there.
            EditPlayer([](LocalServer::Player& player) {
                SugorokuRun& run = player.State<LocalServer::SugorokuState>().runs.at(Far);
                run.status = SugorokuStatusFlag::EndLive;
                run.isLiveWon = true;
            });
            open();
        } else if (Shows("ChoiceMessage")) {
            click("/MapNode_");
        } else if (!click("/SelectButton")) {
            // Changes the card every ten rounds: 0 to 9 try Card1, 10 to 19 Card2, and 40 starts
            // again at Card1. A card that cannot be played thus does not hold up the run.
            click(Format("/Hand/Card{0}", action / 10 % 4 + 1));
        }
    }
    EXPECT_THAT(Run(service.CheckSugorokuPlayAsync()).PlayingMapIds, testing::IsEmpty());
}

/// All dates of the game are in UTC.
TEST_F(SugorokuBoardTest, ABonusNamesItsEndInTheTimeOfTheGame) {
    OverrideRows<SugorokuBonusMaster>(R"({"Id": 7, "BonusTimeType": "Time"})");
    // The same value goes into the text and into the expectation, so a conversion to local time
    // would show as a difference.
    const DateTime end = DateTimeHelper::Now().AddMinutes(30);
    EXPECT_EQ(SugorokuHelper::GetBonusDetailText({.BonusDataId = 7, .BonusEndDate = end}),
              Format("Until {0:MM/dd HH:mm}", end));
}

TEST_F(SugorokuBoardTest, TheBoardDoesNotJumpWhenScrollingBegins) {
    Begin(11, 1); // at the corner of the map
    OpenBoard();
    // Shrinks the map twice and waits each time, so that the position taken next is no longer
    // moving.
    Do({"tap ShrinkButton", "pause 1", "tap ShrinkButton", "pause 1"});
    const auto container = Scenes::Find<SugorokuMapBlockSetter>()->transform().Parent();
    const Vector3 before = container->LocalPosition();
    Do({"tap BeginLookButton", "pause 1"});
    // The length is squared, so this allows a shift of less than one unit. The zoom must stay as
    // shrunk, too.
    EXPECT_LT((container->LocalPosition() - before).SquareLength(), 1);
    EXPECT_NEAR(Scenes::Find<SugorokuMapView>()->Zoom(), 0.37, 0.001);
}

} // namespace
} // namespace Zav
