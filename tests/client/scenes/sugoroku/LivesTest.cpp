/*
 * Covers what happens around a live in a sugoroku run: meeting an opponent, giving up, changing
 * members, playing and coming back to the board. SetUp starts a run, and Enter then places the pin
 * on a block directly in the server's state, with lives drawn as the server draws them. WinLive
 * plays such a live through its mode without any screen and leaves the last step, LeaveAsync, to
 * the test, which can first arrange what the player returns to. Two further tests look at the
 * handicap popup and the score view by themselves, apart from a run.
 */
#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TipsSaveData.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/player/Player.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/score/LiveModel.h"
#include "client/live/stage/views/SugorokuVSLiveView.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/board/SugorokuNodeBlock.h"
#include "client/scenes/sugoroku/deck/SugorokuMainDeckEditPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/scenes/sugoroku/live/SugorokuDeckSelectPresenter.h"
#include "client/scenes/sugoroku/live/SugorokuMusicSelectPresenter.h"
#include "client/scenes/sugoroku/live/SugorokuVSLiveHandicapPopups.h"
#include "engine/scene/Template.h"
#include "localserver/features/sugoroku/Run.h"
#include "shared/masters/SugorokuHandicapMaster.h"
#include "shared/services/ISugorokuService.h"
#include "tests/support/GameFixture.h"
#include "tests/support/SugorokuDeck.h"

namespace Zav {
namespace {

using LocalServer::SugorokuRun;

class SugorokuLivesTest : public GameFixture {
  protected:
    // ShortLive and Versus are ids of grids on the map. The type of block is passed to Enter
    // separately, so the same grid can offer different lives.
    static constexpr int Map = 101, ShortLive = 7, Versus = 8;

    void SetUp() override {
        GameFixture::SetUp();
        TipsSaveData tips;
        tips.SceneNames = {"SugorokuMapView", "SugorokuDeckSelect"};
        tips.Save();
        // Keeps the movie of the first visit from covering the board in these tests.
        SugorokuSaveData::Load().SetPlayedMovie(Map);
        deck = MakeSugorokuDeck(*Player::Data());
        Run(service().ModifyMemberDeckAsync(Map, deck));
        Run(service().SugorokuStartAsync({.MapId = Map}));
    }

    static ISugorokuService service() { return ApiClient::Create<ISugorokuService>(); }
    /// The pin has stopped on a block, which offers its lives.
    void Enter(int gridId, SugorokuBlockType type, std::function<void(SugorokuRun&)> edit = nullptr) {
        // The grid is set before the lives are drawn, because DrawLives is given the run. The edit
        // comes last, so that it can replace what was drawn, as MeetUnbeatable does.
        EditPlayer([&](LocalServer::Player& player) {
            SugorokuRun& run = player.State<LocalServer::SugorokuState>().runs.at(Map);
            run.gridId = gridId;
            run.status = SugorokuStatusFlag::BeforeStartLive;
            run.lives = LocalServer::DrawLives(player, run, Map, type);
            if (edit)
                edit(run);
        });
    }
    /// Offers a single opponent, whom no deck may challenge.
    void MeetUnbeatable(SugorokuBlockType type) {
        Enter(Versus, type, [](SugorokuRun& run) {
            // One opponent remains, which is why the board shows Cells/A but no Cells/B.
            run.lives.resize(1);
            run.lives[0].Handicaps = {{4, SugorokuHandicapType::NeedTotal, false, true}};
        });
        // The handicap of the offer refers to this row by its id 4. It demands a total of 999999,
        // which the deck does not reach, so the opponent cannot be selected.
        OverrideRows<SugorokuHandicapMaster>(R"({"Id": 4, "HandicapType": "NeedTotal", "HandicapValue": 999999})");
    }
    void OpenBoard() {
        Open<SugorokuMapViewPresenter>(
            [](SugorokuMapViewPresenter& screen) { return screen.InitializeAsync(Map, false); });
    }
    SugorokuMapStatusResponse AskStatus() { return Run(service().GetMapStatusAsync(Map, false)); }
    /// Plays the live that is offered first, without its screens.
    std::shared_ptr<LiveResultData> WinLive() {
        // The offer comes from the server, so Enter must have been called before; without lives
        // there is no first one.
        const SugorokuLive offered = AskStatus().Lives.front();
        const auto live = std::make_shared<LiveStartInfo>();
        live->Charts = {ChartModel::Create(ChartMaster::Get(offered.MusicId, ChartDifficulty::Easy))};
        // An EnemyId of 0 means that there is no opponent, as in a short live. It is passed on as
        // false and as an empty optional, not as an opponent with the id 0.
        live->SugorokuInfo = std::make_shared<LiveStartSugorokuInfo>(
            SugorokuHelper::GetOwnCards(deck), offered.EnemyId != 0, SugorokuMapMaster::Get(Map),
            SugorokuBlockMaster::First(), offered, offered.EnemyId ? std::optional(offered.EnemyId) : std::nullopt);
        live->WayBack.BackSceneType = &ClassOf<SugorokuMapViewPresenter>();
        const auto result = std::make_shared<LiveResultData>();
        result->LiveStartInfo = live;
        // The server hands out the index of the play at the start, and the request that finishes
        // the live has to carry it.
        result->LiveFinishRequest.PlayIdx = Run(live->Mode().StartAsync(live));
        result->LiveFinishRequest.ScoreData = {.Hp = 1000, .Score = 5000};
        const auto model = std::make_shared<LiveModel>(live->GetDeckPower());
        Run(live->Mode().FinishAsync(live, model, result->LiveFinishRequest));
        // The live is finished on the server but not left. The caller passes this result to
        // LeaveAsync, which opens the board again.
        return result;
    }

    std::vector<int> deck;
};

TEST_F(SugorokuLivesTest, APlayerGivesUpWhomTheDeckMayNotChallenge) {
    MeetUnbeatable(SugorokuBlockType::Versus);
    OpenBoard();
    // A disabled button alone would leave the player stuck on this block. Giving up has to bring
    // back both the hand and the way out.
    Do({"disabled Cells/A/SelectButton", "absent Cells/B", "tap GiveUpButton", "enabled Hand/Card1",
        "enabled BackButton/Button"});
    EXPECT_EQ(AskStatus().StatusFlag, SugorokuStatusFlag::None);
}

TEST_F(SugorokuLivesTest, TheWayFromTheStartIsLitAfterGivingUp) {
    // Grid 8 is where MeetUnbeatable puts the pin. Its block is changed to go with the strong
    // opponent.
    OverrideRows<SugorokuMapLayoutMaster>(R"({"Id": 101, "GridId": 8, "BlockId": 10})");
    MeetUnbeatable(SugorokuBlockType::StrongVersus);
    OpenBoard();
    // Returns the picture of the path to grid 1, or null if there is none. Null both times would
    // be equal and fail the comparison below, so a missing path cannot pass unnoticed.
    const auto getLook = [] {
        for (const auto& way : Scenes::FindAll<SugorokuNodePath>())
            if (way->GridId == 1)
                return way->GetComponentInChildren<Image>()->Sprite();
        return std::shared_ptr<engine::Sprite>();
    };
    // Has to be taken before giving up, while the path still has its first look.
    const auto plain = getLook();
    Do({"tap GiveUpButton", "enabled Hand/Card1"});
    EXPECT_NE(getLook(), plain);
}

TEST_F(SugorokuLivesTest, MembersCanBeChangedBeforeAFight) {
    EditPlayer([](LocalServer::Player& player) { // a step before the opponent
        SugorokuRun& run = player.State<LocalServer::SugorokuState>().runs.at(Map);
        run.gridId = ShortLive;
        run.characters.clear();
        // Every card moves one step, so whichever is played leads from grid 7 to the opponent on
        // grid 8.
        for (auto& card : run.hand)
            card.MoveCount = 1;
    });
    OpenBoard();
    // The first tap picks the card and the second plays it. The members are then changed from the
    // choice of opponents, before one is chosen.
    Do({"tap Hand/Card1", "pause 0.5", "tap Hand/Card1", "tap EnemySelect/MemberChangeButton"});
    Answer("change your training members", "OK");
    WaitFor<SugorokuMainDeckEditPresenter>();
    Do({"back"});
    Answer("Return without changing", "OK");
    WaitFor<SugorokuMapViewPresenter>();
    // The opponent is still offered after the return, so looking at the deck has not used up the
    // fight.
    Do({"tap Cells/A"});
    WaitFor<SugorokuMusicSelectPresenter>();
}

TEST_F(SugorokuLivesTest, AfterALiveTheBoardShowsTheResultAndLeadsToTheMaps) {
    Enter(Versus, SugorokuBlockType::Versus);
    const auto result = WinLive();
    // Leaving succeeds and opens the board, which then shows the result and asks about the skill
    // in this order.
    EXPECT_TRUE(Run(result->LiveStartInfo->Mode().LeaveAsync(result)));

    Answer("VS Live Result", "Next");
    Answer("Skill Change", "Don't Change");
    Answer("Leave the skill as it is?", "OK");
    Do({"enabled Hand/Card1", "back"});
    WaitFor<SugorokuMapSelectPresenter>();
    // Declining the skill also settles it on the server. Otherwise the run would still wait for a
    // choice.
    EXPECT_EQ(AskStatus().StatusFlag, SugorokuStatusFlag::None);
}

TEST_F(SugorokuLivesTest, AMapThatHasClosedDuringTheSongLeadsToTheList) {
    Enter(Versus, SugorokuBlockType::Versus);
    const auto result = WinLive();
    // No count is given, so the call goes on failing. It is the one that opens the run again after
    // the live.
    FailCall("SugorokuStartAsync", ApiStatusCode::SugorokuMapTermNotValid);
    // Gives the player something to go back to. CanBack at the end shows that this entry has been
    // dropped, since it would lead to a map that is closed.
    SceneManager::PushSceneLoadStack<SugorokuMapViewPresenter>(); // the closed board, where the live was chosen
    // Not awaited, because the task waits for the popup that is answered on the next line.
    result->LiveStartInfo->Mode().LeaveAsync(result).Forget();
    Answer("no longer available", "OK");
    WaitFor<SugorokuMapSelectPresenter>();
    EXPECT_FALSE(SceneManager::CanBack());
}

TEST_F(SugorokuLivesTest, AShortLiveCannotBeLeftAndAnEndedMapLeadsHome) {
    Enter(ShortLive, SugorokuBlockType::ShortLive);
    OpenBoard();
    // A short live has no opponent to choose, so the board goes on to the songs by itself.
    WaitFor<SugorokuMusicSelectPresenter>();
    Do({"disabled BackButton/Button", "tap DecideButton"});
    WaitFor<SugorokuDeckSelectPresenter>();
    // The map ends between the choice of the song and its start, so the refusal arrives at the
    // last tap.
    FailCall("ISugorokuService/StartLiveAsync", ApiStatusCode::TermsNotValid);
    ExpectError("ISugorokuService/StartLiveAsync");
    // Handicaps belong to fights against an opponent, and the button is absent here.
    Do({"absent HandicapButton", "tap PreLive/Start", "tap PreLiveOptionView/OkButton"});
    Answer("The event has ended.", "OK");
    WaitFor<HomePresenter>();
}

TEST_F(SugorokuLivesTest, AnAdjustedTotalExcludesTheRestrictionsThatItContains) {
    // The three bonuses are written in different units: 500 thousandths are 50%, 1000 of ten
    // thousand are 10%, and 30 percent are 30%. Skill and passive together give 60%, skill and the
    // adjusted total 80%.
    OverrideRows<SugorokuHandicapMaster>(R"(
        {"Id": 9, "HandicapType": "RestrictSkill", "SuccessBonus": 500, "BonusValueDivisor": "Thousanths"},
        {"Id": 9, "HandicapType": "RestrictPassive", "SuccessBonus": 1000, "BonusValueDivisor": "Myriad"},
        {"Id": 9, "HandicapType": "ArrangeTotal", "SuccessBonus": 30, "BonusValueDivisor": "Percent"})");
    using enum SugorokuHandicapType;
    SugorokuHandicaps chosen;
    // Shows the popup and stores its answer in `chosen`. The task refers to that variable, which
    // must stay alive until Run has completed it below.
    const auto ask = [&]() -> Task<> {
        return Hold([&](Held) -> Task<> {
            chosen = co_await ShowPopupAsync<SugorokuVSLiveHandicapSelectPopup>(SugorokuHandicaps{
                {9, RestrictSkill, true, false}, {9, RestrictPassive, true, false}, {9, ArrangeTotal, true, false}});
        });
    };
    auto asking = ask();
    // The club toggle is disabled because no such handicap is offered. While Passive is on,
    // Arrange cannot be chosen, and the other way round; each has to be switched off to free the
    // other. Skill goes together with both.
    Do({"disabled Club/Toggle", "expect Bonus/\"None\"", "tap Skill/Toggle", "tap Passive/Toggle", "expect +60% UP",
        "disabled Arrange/Toggle", "tap Passive/Toggle", "tap Arrange/Toggle", "disabled Passive/Toggle",
        "expect +80% UP", "tap Popup/\"OK\""});
    Run(std::move(asking));
    EXPECT_TRUE(IsSelected(chosen, RestrictSkill) && IsSelected(chosen, ArrangeTotal));
    EXPECT_FALSE(IsSelected(chosen, RestrictPassive));
}

TEST_F(SugorokuLivesTest, WhoeverLeadsStaysOnTopUntilTheOtherHasMore) {
    const auto views = Run(Template::LoadAsync<Transform>("live/ScoreViews"));
    const auto view = views->Instantiate().GetComponentInChildren<SugorokuVSLiveView>(true);
    view->Initialize(*LiveStartSugorokuInfo::CreateMock());
    const auto plates = view->GetComponentsInChildren<MultiPlayerScoreView>(true);
    // The same view receives all the scores in turn, so the order matters. At 10 to 20 the enemy
    // takes the lead and keeps it at 20 to 20; 21 to 20 gives it back. The first pair, 0 to 0,
    // shows that the player leads at the beginning.
    for (const auto& [mine, enemys, myRank] : {std::tuple(0, 0, 0), {10, 20, 1}, {20, 20, 1}, {21, 20, 0}}) {
        view->UpdatePlayerScore(mine);
        view->UpdateEnemyScore(enemys);
        EXPECT_EQ(plates.at(0)->Rank(), myRank) << mine << " to " << enemys;
        // The two plates hold the ranks 0 and 1 between them, so one is always the complement of
        // the other.
        EXPECT_EQ(plates.at(1)->Rank(), 1 - myRank);
    }
}

} // namespace
} // namespace Zav
