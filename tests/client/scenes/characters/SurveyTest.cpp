/*
 * Checks the survey that matches a player with a card or a unit, and what the tutorial does with
 * the result. OpenSurvey starts with a question of one answer, and further questions come from the
 * local server unless AnswerCall supplies a reply. The tests cover repeated taps, the effects on
 * the answers, results that fail or must survive a visit to another screen, and the step from the
 * chosen unit to its songs and cards.
 */
#include "client/scenes/characters/CharacterProfilePresenter.h"
#include "client/scenes/characters/survey/SurveyAnswerList.h"
#include "client/scenes/characters/survey/SurveyPresenter.h"
#include "client/scenes/characters/survey/SurveyUnitResultView.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/musicselect/MusicSelectModule.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/wire/MessagePack.h"
#include "localserver/game/Player.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/outgame/Home.h"
#include "tests/support/GameFixture.h"

using namespace Zav;

namespace {

class SurveyTest : public GameFixture {
  protected:
    // The question is handed in directly and the context is new, so no earlier result can show.
    SurveyPresenter& OpenSurvey() {
        return Open<SurveyPresenter>([](SurveyPresenter& screen) {
            return screen.InitializeAsync({.SurveyId = 1, .FirstQuestion = {"First?", {}, {{103, "Later"}}}},
                                          std::make_shared<SurveyPresenter::Context>());
        });
    }
};

TEST_F(SurveyTest, ADoubleTapAnswersOnce) {
    auto& survey = OpenSurvey();
    Do({"expect First", "settle"});
    const auto answer = survey.GetComponentInChildren<SurveyAnswerCellView>()->GetComponent<Button>();
    // No frame passes between the two taps, so the screen must lock itself within the first one.
    answer->Click();
    answer->Click();
    Do({"expect rehearsal"});
    EXPECT_EQ(CountCalls("ISurveyService/AnswerAsync"), 1);
}

TEST_F(SurveyTest, TheEffectOfAnAnswerIsNotRepeatedAtTheNextQuestion) {
    const auto& survey = OpenSurvey();
    Do({"tap \"Later\"", "expect \"Myself, loudly\""});
    for (const auto& effect : survey.GetComponentsInChildren<ParticleSystem>())
        EXPECT_FALSE(effect->IsAlive()) << effect->Name();
}

TEST_F(SurveyTest, EachAnswerHasTheEffectInItsPlace) {
    const auto& survey = OpenSurvey();
    // The first tap leads to the second question, so the order of this list is that of the survey.
    for (const char* question : {"expect First", "expect rehearsal"}) {
        Do({question, "settle"});
        const auto answer = survey.GetComponentInChildren<SurveyAnswerCellView>();
        answer->GetComponent<Button>()->Click();
        const auto effect = survey.GetComponentInChildren<ParticleSystem>();
        // The next line uses the effect, so the test has to stop here if there is none.
        ASSERT_TRUE(effect);
        EXPECT_LT((effect->transform().Position() - answer->transform().Position()).Length(), 0.01f) << question;
    }
}

TEST_F(SurveyTest, AResultThatCannotBeShownLeavesTheQuestion) {
    const auto& survey = OpenSurvey();
    // The reply names a result card that does not exist. It is given once, so the second tap below
    // reaches the local server and gets a real question.
    AnswerCall("ISurveyService/AnswerAsync", ToMessagePack(std::pair(SurveyQuestionData(), 999)), 1);
    ExpectError("unknown card 999");
    Do({"tap \"Later\""});
    Answer("An error has occurred", "Close");
    // The failed result must not count as shown, or the question could not be answered again.
    EXPECT_FALSE(survey.IsResult());
    Do({"tap \"Later\"", "expect rehearsal"});
}

TEST_F(SurveyTest, TheResultIsStillThereAfterALookAtTheProfile) {
    constexpr int Result = 10001;
    AnswerCall("GetHomeDataAsync",
               ToMessagePack(HomeDataResponse{
                   .DisplaySurvey = SurveyData{.SurveyId = 1, .FirstQuestion = {"First?", {}, {{103, "Later"}}}}}),
               1);
    AnswerCall("ISurveyService/AnswerAsync", ToMessagePack(std::pair(SurveyQuestionData(), Result)));
    // Enters through the home screen, whose data asks for the survey.
    Run(SceneManager::LoadSceneAsync<HomePresenter>());
    WaitFor<SurveyPresenter>();
    Do({"tap \"Later\"", "tap ButtonProfile"});
    WaitFor<CharacterProfilePresenter>();
    Do({"back"});
    EXPECT_TRUE(WaitFor<SurveyPresenter>().IsResult());
}

TEST_F(SurveyTest, UnitsFormARing) {
    OverrideRows<UnitMaster>(R"({"Id": 3, "Name": "c"}, {"Id": 4, "Name": "d"}, {"Id": 5, "Name": "e"},
        {"Id": 6, "Name": "f"}, {"Id": 7, "Name": "g"}, {"Id": 8, "Name": "h"}, {"Id": 9, "Name": "i"})");
    const auto view = Open<SurveyPresenter>().GetComponentInChildren<SurveyUnitResultView>(true);
    Run(view->Initialize(2, 6));
    const auto step = [&](bool isAdd) {
        view->ChangeCurrentUnit(isAdd);
        return view->CurrentUnit();
    };
    // Forward come 8 and 9, then the ring closes at 1. Backward the same units return and 6
    // follows 8, so unit 7 is passed over in both directions.
    EXPECT_EQ(step(true), 8);
    EXPECT_EQ(step(true), 9);
    EXPECT_EQ(step(true), 1);
    EXPECT_EQ(step(false), 9);
    EXPECT_EQ(step(false), 8);
    EXPECT_EQ(step(false), 6);
}

TEST_F(SurveyTest, AUnitWithoutSongsLeavesTheOthersToChooseFrom) {
    constexpr int Tidewire = 2;
    EditPlayer([](LocalServer::Player& player) { player.data.UnitSurveyResultId = Tidewire; });
    // Collects one table row for each song of the unit, with a comma before all but the first, so
    // that these songs have ended.
    std::string ended;
    for (const auto& music : MusicMaster::GetList())
        if (music->UnitId == Tidewire)
            ended += Format(R"({0}{{"Id": {1}, "EndDate": 1}})", ended.empty() ? "" : ", ", music->Id);
    OverrideRows<MusicMaster>(ended);
    Run(TutorialFlows::OpenTutorialFormalLiveV2Async());
    WaitFor<SingleMusicSelectPresenter>();
    // Without a song of the player's own unit, one of another unit must be selected.
    EXPECT_TRUE(Scenes::Find<MusicSelectModule>()->GetSelectedFilteredModel());
}

/// Between the phase and the cards there are two calls.
TEST_F(SurveyTest, ABreakAfterTheDecisionDoesNotCostTheUnitsCards) {
    constexpr int Tidewire = 2;
    // The player stands just before the choice of a unit and owns none of its cards, so the counts
    // below start at zero.
    EditPlayer([](LocalServer::Player& player) {
        player.data.TutorialPhase = TutorialPhase::FinishNameInputVersion2;
        for (const auto& card : CardMaster::GetList())
            if (card->Character()->UnitId == Tidewire)
                player.data.Inventory.Cards.erase(card->Id);
    });
    // Asks the server each time, because the cards must arrive there and not just in the client.
    const auto countMembers = [&] {
        const UserResponse player = AskServer();
        return std::ranges::count_if(
            player.Cards(), [](const auto& card) { return card.second->Master()->Character()->UnitId == Tidewire; });
    };
    auto& survey = OpenSurvey();
    FailCall("AddUnitInitCardsAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("AddUnitInitCardsAsync");
    Task<> decision = survey.DecideUnitResultAsync(2, Tidewire);
    // The task is only waited for, since the refused call is expected to disturb it.
    RunUntil([&] { return decision.IsDone(); });
    // The phase was saved before the cards failed, so a restart finds the choice made but the
    // cards missing.
    EXPECT_EQ(AskServer().TutorialPhase, TutorialPhase::FinishUnitMatchingVersion2);
    EXPECT_EQ(countMembers(), 0);

    StopFailing();
    TutorialFlows::StartGameAsync().Forget(); // as after a restart
    RunUntil([&] { return CountCalls("ICardService/AddUnitInitCardsAsync") > 0; });
    RunFrames(10);
    // The start of the game must notice the gap and ask for the unit's four cards again.
    EXPECT_EQ(countMembers(), 4);
}

} // namespace
