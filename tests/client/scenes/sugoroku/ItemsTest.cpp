/*
 * Plays through the parts of a sugoroku run that cost items or change cards, from the deck screens
 * to the board and its settings. SetUp sends a deck to the server and starts a run with it, so the
 * tests begin with a run that exists. They then shape the run or the player on the server with
 * EditRun or EditPlayer, open a screen and operate it by taps. Results are read from three sides:
 * the player data of the client, the status that the server reports, and the number of calls that
 * were made.
 */
#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/screens/TipsSaveData.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMainMemberSelectPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuSupportDeckEditPresenter.h"
#include "client/ui/cards/CardListView.h"
#include "localserver/features/sugoroku/Run.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/services/ISugorokuService.h"
#include "tests/support/GameFixture.h"
#include "tests/support/SugorokuDeck.h"

namespace Zav {
namespace {

using LocalServer::SugorokuRun;

/// A run in which the player uses items and learns skills.
class SugorokuItemsTest : public GameFixture {
  protected:
    static constexpr int Map = 101, Members = 3204;

    void SetUp() override {
        GameFixture::SetUp();
        TipsSaveData tips;
        tips.SceneNames = {"SugorokuMapView"};
        tips.Save();
        // The ids are kept in `deck`, because the tests look up the cards of this very run by
        // their position in it.
        deck = MakeSugorokuDeck(*Player::Data());
        Run(service().ModifyMemberDeckAsync(Map, deck));
        Run(service().SugorokuStartAsync({.MapId = Map}));
    }

    static ISugorokuService service() { return ApiClient::Create<ISugorokuService>(); }
    // Changes the run on the server behind the client's back. It has to come before OpenBoard,
    // which loads the state of the run, and it relies on the run that SetUp has started.
    void EditRun(const std::function<void(SugorokuRun&)>& edit) {
        EditPlayer([&](LocalServer::Player& player) { edit(player.State<LocalServer::SugorokuState>().runs.at(Map)); });
    }
    void OpenBoard() {
        Open<SugorokuMapViewPresenter>(
            [](SugorokuMapViewPresenter& screen) { return screen.InitializeAsync(Map, false); });
    }
    SugorokuMapStatusResponse AskStatus() { return Run(service().GetMapStatusAsync(Map, false)); }

    // Card ids by slot: 0 to 3 are the main members, 4 to 7 the supporters.
    std::vector<int> deck;
};

TEST_F(SugorokuItemsTest, AChangeOfMembersIsPaidOnceAlsoIfTheRunDoesNotOpen) {
    const auto context = std::make_shared<SugorokuMemberSelectSceneContext>();
    context->InitializeDeckData(Map, Members, deck);
    const auto cards = SugorokuHelper::GetOwnCards(deck);
    // Swapping the first two members keeps the same people, yet the order differs from the deck of
    // the run, so the item is needed.
    context->DeckModel->SetMember(0, cards[1]);
    context->DeckModel->SetMember(1, cards[0]);
    const int count = Player::GetStockNum(Members);
    Open<SugorokuSupportDeckEditPresenter>(
        [=](SugorokuSupportDeckEditPresenter& screen) { return screen.InitializeAsync(context); });

    // Fails a single time. The deck has been paid for and changed by then, and just the start of
    // the run is missing.
    FailCall("SugorokuStartAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("ISugorokuService/SugorokuStartAsync");
    Do({"tap NextButton"});
    Answer("There are support slots", "OK");
    Answer("Change to this member?", "OK");
    Answer("", "OK");
    // The item is gone although the run did not open.
    EXPECT_EQ(Player::GetStockNum(Members), count - 1);
    // The second tap repeats the start without sending the deck again, which the count of calls
    // below proves. Sending it again would cost a second item.
    Do({"pause 1", "tap NextButton"});
    WaitFor<SugorokuMapViewPresenter>();
    EXPECT_EQ(CountCalls("ModifyMemberDeckWithItemAsync"), 1);
    EXPECT_EQ(Run(service().GetMemberDeck(Map)).CardIds, context->DeckModel->GetCardIds());
}

TEST_F(SugorokuItemsTest, ALockedSlotNamesTheRankThatOpensIt) {
    // Two slots are open from level 7 on, and level 9 has two as well. The message must name the
    // first level that reaches the number, 7, and not the last.
    ReplaceTable<UserExpMaster>(R"([{"Level": 1, "DeckSupportCardNum": 1}, {"Level": 7, "DeckSupportCardNum": 2},
        {"Level": 9, "DeckSupportCardNum": 2}])");
    // At level 1 one support slot is open, so the second, Members/B, is locked.
    EditPlayer([](LocalServer::Player& player) { player.data.Profile->Level.Value = 1; });
    const auto context = std::make_shared<SugorokuMemberSelectSceneContext>();
    context->InitializeDeckData(Map);
    Open<SugorokuSupportDeckEditPresenter>(
        [=](SugorokuSupportDeckEditPresenter& screen) { return screen.InitializeAsync(context); });
    Do({"tap Members/B"});
    Answer("This is released at player rank 7.", "OK");
}

TEST_F(SugorokuItemsTest, AMemberBringsTheGrowthOfAnotherEvent) {
    const int cardId = deck[2];
    EditPlayer([=](LocalServer::Player& player) {
        player.GetCard(cardId).OverwriteParameter = CardOverwriteParameter{.Parameters = {20000, 20000, 20000}};
    });
    const auto context = std::make_shared<SugorokuMemberSelectSceneContext>();
    context->InitializeDeckData(Map);
    // Support slot 1 is position 4 + 1 = 5 of the deck. The card waits there while main slot 0 is
    // emptied, so choosing it as a main member has to clear position 5 again.
    context->SetSupportData(1, Player::Data()->Cards().at(cardId));
    context->SetMainData(0, nullptr);
    Open<SugorokuMainMemberSelectPresenter>(
        [=](SugorokuMainMemberSelectPresenter& screen) { return screen.InitializeAsync(context); });
    const auto& cards = Scenes::Find<CardListView>()->DataList();
    // The place of the card depends on the order of the list, so it is searched for. The loop has
    // no end of its own and needs the card to be in the list.
    int index = 0;
    while (cards[index]->Id != cardId)
        ++index;
    const std::string tapCard = Format("tap ListView/{0}", index);

    Do({tapCard, "tap DecideButton"});
    Answer("Growth events", "Cancel"); // nothing has changed
    EXPECT_TRUE(Player::Data()->Cards().at(cardId)->OverwriteParameter);
    Do({"pause 1", "tap DecideButton"});
    Answer("Growth events", "OK");
    Answer("Convert the parameter values", "OK");
    Answer("have been converted", "Close");
    // The member is set some frames after the last popup closes, so the deck is watched instead of
    // being read at once.
    RunUntil([&] { return context->DeckModel->GetCardIds()[0] == cardId; });
    EXPECT_GT(Player::Data()->Cards().at(cardId)->SugorokuUpdateParameter->TotalValueUpRate, 0);
    EXPECT_EQ(context->DeckModel->GetCardIds()[5], 0); // nobody supports themselves
}

TEST_F(SugorokuItemsTest, AWonSkillWaitsUntilThePlayerDecides) {
    // Puts the run where a live has been won and its skill is still undecided. The board has to
    // pick this up from the server when it opens, as it would after the game was closed at that
    // point.
    EditRun([](SugorokuRun& run) {
        run.gridId = 8;
        run.status = SugorokuStatusFlag::SkillSelect;
        run.isLiveWon = true;
        run.lives = {{.EnemyId = 1, .DropSkillTypeId = 2, .DropSkillNumId = 1}};
    });
    OpenBoard();
    // The first answer declines the skill, and Cancel at the question that follows leads back to
    // the choice. Only then is the skill taken, so a withdrawn refusal must not lose it.
    Do({"tap \"Don't Change\"", "tap Popup/\"Cancel\"", "pause 1", "tap \"Next\"", "pause 1", "tap Popup/\"OK\""});
    Answer("The skill has been changed.", "Close");
    // The hand is usable once the board has finished, which is when the server's status can be
    // compared.
    Do({"enabled Hand/Card1 within 60"});
    EXPECT_EQ(AskStatus().StatusFlag, SugorokuStatusFlag::None);
    EXPECT_TRUE(Player::Data()->Cards().at(deck[0])->SugorokuUpdateParameter->SkillId);
    EXPECT_GT(Player::Data()->Cards().at(deck[0])->SugorokuUpdateParameter->TotalValueUpRate, 0);
}

TEST_F(SugorokuItemsTest, ASlowOrSidewaysFlickPlaysNothing) {
    auto settings = SugorokuSaveData::Load();
    // Stored before the board opens. With this setting two taps on a card do not play it, while
    // LivesTest plays a card in just that way without the setting.
    settings.ActionCardSelectType = SugorokuActionCardSelectType::Flick;
    settings.Save();
    OpenBoard();
    Do({"tap Hand/Card1", "pause 0.5", "tap Hand/Card1", "drag Hand/Card1 right 300", "pause 1"});
    EXPECT_EQ(CountCalls("MoveToAsync"), 0);
    // The same distance upwards plays the card, so it is the direction that made the sideways drag
    // fail.
    Do({"drag Hand/Card1 up 300", "pause 0.5"});
    EXPECT_EQ(CountCalls("MoveToAsync"), 1);
}

TEST_F(SugorokuItemsTest, TheFirstVisitShowsTheMovieOnce) {
    // The other tests here open the board without closing anything first. The movie has to be
    // allowed for this one.
    SkipsLoginAnnouncements = false;
    // The second pass gives no answer, so the hand can become usable just if nothing covers the
    // board. What the first pass saved must therefore reach the second.
    for (const bool isFirst : {true, false}) {
        OpenBoard();
        if (isFirst)
            Answer("", "Close");
        Do({"enabled Hand/Card1"});
        EXPECT_TRUE(SugorokuSaveData::Load().IsPlayedMovie(Map));
    }
}

TEST_F(SugorokuItemsTest, ARunEndsInTheSettings) {
    OpenBoard();
    Do({"tap OptionButton", "tap \"End Training\"", "pause 1", "tap Popup/\"OK\""});
    Answer("The training has ended.", "Close");
    WaitFor<SugorokuMapSelectPresenter>();
    // The run has ended on the server too, and there is no way back to its board.
    EXPECT_TRUE(Run(service().CheckSugorokuPlayAsync()).PlayingMapIds.empty());
    EXPECT_FALSE(SceneManager::CanBack());
}

} // namespace
} // namespace Zav
