#include "client/api/ApiClient.h"
#include "client/app/screens/TipsSaveData.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuSupportDeckEditPresenter.h"
#include "localserver/features/sugoroku/Run.h"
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
        SugorokuSaveData::Load().SetPlayedMovie(Map);
        deck = MakeSugorokuDeck(*Player::Data());
        Run(service().ModifyMemberDeckAsync(Map, deck));
        Run(service().SugorokuStartAsync({.MapId = Map}));
    }

    static ISugorokuService service() { return ApiClient::Create<ISugorokuService>(); }
    void EditRun(const std::function<void(SugorokuRun&)>& edit) {
        EditPlayer([&](LocalServer::Player& player) { edit(player.State<LocalServer::SugorokuState>().runs.at(Map)); });
    }
    void OpenBoard() {
        Open<SugorokuMapViewPresenter>([this](SugorokuMapViewPresenter& screen) {
            return screen.InitializeAsync(Map, SugorokuHelper::GetOwnCards(deck), false);
        });
    }
    SugorokuMapStatusResponse AskStatus() { return Run(service().GetMapStatusAsync(Map, false)); }

    std::vector<int> deck;
};

TEST_F(SugorokuItemsTest, AChangeOfMembersIsPaidOnceAlsoIfTheRunDoesNotOpen) {
    const auto context = std::make_shared<SugorokuMemberSelectSceneContext>();
    context->InitializeDeckData(Map, Members, deck);
    const auto cards = SugorokuHelper::GetOwnCards(deck);
    context->DeckModel->SetMember(0, cards[1]);
    context->DeckModel->SetMember(1, cards[0]);
    const int count = Player::GetStockNum(Members);
    Open<SugorokuSupportDeckEditPresenter>(
        [=](SugorokuSupportDeckEditPresenter& screen) { return screen.InitializeAsync(context); });

    FailCall("SugorokuStartAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("ISugorokuService/SugorokuStartAsync");
    Do({"tap NextButton"});
    Answer("There are support slots", "OK");
    Answer("Change to this member?", "OK");
    Answer("", "OK");
    EXPECT_EQ(Player::GetStockNum(Members), count - 1);
    Do({"pause 1", "tap NextButton"});
    WaitFor<SugorokuMapViewPresenter>();
    EXPECT_EQ(CountCalls("ModifyMemberDeckWithItemAsync"), 1);
    EXPECT_EQ(Run(service().GetMemberDeck(Map)).CardIds, context->DeckModel->GetCardIds());
}

TEST_F(SugorokuItemsTest, AWonSkillWaitsUntilThePlayerDecides) {
    EditRun([](SugorokuRun& run) {
        run.gridId = 8;
        run.status = SugorokuStatusFlag::SkillSelect;
        run.isLiveWon = true;
        run.lives = {{.EnemyId = 1, .DropSkillTypeId = 2, .DropSkillNumId = 1}};
    });
    OpenBoard();
    Do({"tap \"Don't Change\"", "tap Popup/\"Cancel\"", "pause 1", "tap \"Next\"", "pause 1", "tap Popup/\"OK\""});
    Answer("The skill has been changed.", "Close");
    Do({"enabled Hand/Card1 within 60"});
    EXPECT_EQ(AskStatus().StatusFlag, SugorokuStatusFlag::None);
    EXPECT_TRUE(Player::Data()->Cards().at(deck[0])->SugorokuUpdateParameter->SkillId);
    EXPECT_GT(Player::Data()->Cards().at(deck[0])->SugorokuUpdateParameter->TotalValueUpRate, 0);
}

TEST_F(SugorokuItemsTest, ASlowOrSidewaysFlickPlaysNothing) {
    auto settings = SugorokuSaveData::Load();
    settings.ActionCardSelectType = SugorokuActionCardSelectType::Flick;
    settings.Save();
    OpenBoard();
    Do({"tap Hand/Card1", "pause 0.5", "tap Hand/Card1", "drag Hand/Card1 right 300", "pause 1"});
    EXPECT_EQ(CountCalls("MoveToAsync"), 0);
    Do({"drag Hand/Card1 up 300", "pause 0.5"});
    EXPECT_EQ(CountCalls("MoveToAsync"), 1);
}

TEST_F(SugorokuItemsTest, ARunEndsInTheSettings) {
    OpenBoard();
    Do({"tap OptionButton", "tap \"End Training\"", "pause 1", "tap Popup/\"OK\""});
    Answer("The training has ended.", "Close");
    WaitFor<SugorokuMapSelectPresenter>();
    EXPECT_TRUE(Run(service().CheckSugorokuPlayAsync()).PlayingMapIds.empty());
    EXPECT_FALSE(SceneManager::CanBack());
}

} // namespace
} // namespace Zav
