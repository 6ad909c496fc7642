/*
 * Runs the grade list and the deck screen of a grade against a local game server, with master
 * tables, server answers and the clock changed per test. A test sets up its tables, answers and
 * refusals before it opens a screen, except where the change is meant to meet a screen that is
 * already open. Most of the checks concern rewards claimed while the list opens, the end of a
 * season, and what remains on the screen after the server refuses something.
 */
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/live/prelive/deckselect/LiveDeckSelectSaveData.h"
#include "client/live/stage/intro/LiveStartCutinModule.h"
#include "client/scenes/grades/GradeData.h"
#include "client/scenes/grades/GradeDeckSelectPresenter.h"
#include "client/scenes/grades/GradeSelectListView.h"
#include "client/scenes/grades/GradeSelectPresenter.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Player.h"
#include "shared/masters/OverrideDefinedGameTextMaster.h"
#include "shared/services/IMissionService.h"
#include "tests/support/GameFixture.h"

namespace Zav {

class GradeSelectTest : public GameFixture {
  protected:
    void OpenWithRefusedReward(ApiStatusCode status);
};

namespace {

/// The grades of the running season, from the lowest.
std::vector<GradeMusicListMaster::Row> GetGrades() {
    // Nothing is sorted here, so at(0) and back() are the lowest and the highest grade only while
    // the table keeps its rows in that order.
    std::vector<GradeMusicListMaster::Row> grades;
    for (const auto& grade : GradeMusicListMaster::GetList())
        if (grade->SeasonId == 2)
            grades.push_back(grade);
    return grades;
}

// Builds the server's answer with a single panel in group 1 that holds a single mission, whose
// progress is 1.
std::string MissionsWith(int panelId, AchieveState panel, int missionId, AchieveState mission) {
    MissionDetailStatusResponse answer;
    answer.Groups[1].Panels[panelId] = {panel, {{missionId, {mission, 1}}}};
    return ToMessagePack(answer);
}

} // namespace

TEST_F(GradeSelectTest, TheStepsCountDownAndThenUp) {
    // The rows are out of order on purpose: step 12 stands before 11. Steps up to 10 are listed
    // falling, and those from 11 on rise after them, so 10, 5, 1 is followed by 11, 12, 99.
    ReplaceTable<GradeMusicListMaster>(R"({"Id": 1, "MissionId": 1610201, "GradeStep": 12},
        {"Id": 2, "MissionId": 1610202, "GradeStep": 11}, {"Id": 3, "MissionId": 1610203, "GradeStep": 10},
        {"Id": 4, "MissionId": 1610204, "GradeStep": 5}, {"Id": 5, "MissionId": 1610205, "GradeStep": 1},
        {"Id": 6, "MissionId": 1610206, "GradeStep": 99})");
    GradeSelectPresenter::Missions missions;
    // All missions go in, and only the six that a grade row refers to come out.
    for (const auto& mission : MissionDetailMaster::GetList())
        missions.push_back(mission);
    std::vector<int> steps;
    MissionDetailMaster::Row previous;
    for (const GradeRow& row : GradeSelectPresenter::CreateListCellModels(missions)) {
        steps.push_back(row->GradeMaster->GradeStep);
        // Each row points at the mission of the row displayed above it, not at the one before it
        // in the table. The first has none.
        EXPECT_EQ(row->PreviousGradeMissionMaster, previous);
        previous = row->DetailMaster;
    }
    EXPECT_EQ(steps, (std::vector{10, 5, 1, 11, 12, 99}));
}

// Panel and mission are both complete but not yet rewarded, which makes the list claim the reward
// as it opens, and the claim gets the given status. The answers must stand before the scene loads.
// The load is not awaited, so the test can watch what appears meanwhile.
void GradeSelectTest::OpenWithRefusedReward(ApiStatusCode status) {
    const auto grade = GetGrades().at(0);
    AnswerCall("IMissionService/GetMissionDetailsAsync",
               MissionsWith(grade->Mission()->PanelId, AchieveState::JustComplete, grade->MissionId,
                            AchieveState::JustComplete));
    FailCall("IMissionService/ReceiveDetailRewardAsync", status);
    SceneManager::LoadSceneAsync<GradeSelectPresenter>().Forget();
}

TEST_F(GradeSelectTest, ARewardIsOnlyShownWhenItWasGranted) {
    OpenWithRefusedReward(ApiStatusCode::ConditionNotSatisfied);
    // The limit is 1800 frames, half a minute at 60 a second.
    RunUntil([] { return !PopupTexts().empty(); }, 60 * 30);
    EXPECT_FALSE(IsShown<RewardListPopup>());
}

TEST_F(GradeSelectTest, ARewardIsGrantedAlsoWhenTheSeasonEndsMeanwhile) {
    const auto grade = GetGrades().at(3);
    // The local server records the pass itself here, so the reward is really granted and not a
    // prepared answer.
    EditPlayer([&](LocalServer::Player& player) {
        player.Emit(
            LocalServer::PlayerAction{.condition = LocalServer::MissionCondition::PassGrade, .subject = grade->Id});
    });
    SceneManager::LoadSceneAsync<GradeSelectPresenter>().Forget();
    // This call marks a moment when the screen is loading and the season still runs. Only then
    // does the clock pass the end.
    RunUntil([this] { return CountCalls("GetSuccessGradeFriendNumAsync") == 1; });
    SetTime(grade->Season()->EndDate.AddMinutes(1));
    RunUntil([] { return IsShown<RewardListPopup>(); }, 60 * 30);
}

TEST_F(GradeSelectTest, ARewardThatWaitsForSpaceIsNoFailure) {
    OpenWithRefusedReward(ApiStatusCode::RewardLimitExceed);
    // Without waiting for the claim, the absence of popups below would prove nothing.
    RunUntil([this] { return CountCalls("IMissionService/ReceiveDetailRewardAsync") == 1; });
    RunFrames(60 * 20);
    EXPECT_TRUE(PopupTexts().empty());
}

TEST_F(GradeSelectTest, WithoutASeasonTheListIsEmpty) {
    ReplaceTable<GradeMusicListMaster>("");
    Open<GradeSelectPresenter>();
    Do({"expect Grades will appear here"});
}

TEST_F(GradeSelectTest, TheListChangesWithTheSeason) {
    Open<GradeSelectPresenter>();
    Do({"enabled ChallengeButton"});
    // The list is already open and is not loaded again by the test, so it has to notice the end by
    // itself.
    SetTime(GetGrades().at(0)->Season()->EndDate.AddMinutes(1));
    Do({"expect Grades will appear here"});
}

TEST_F(GradeSelectTest, ASeasonWithoutAPassedGradeHasNoIcon) {
    // Grade 0 stands for a season in which nothing was passed. Season 2 has a grade, so both cases
    // are in the answer.
    AnswerCall("IGradeService/GetAllSeasonSuccessMaxGradeAsync", ToMessagePack(OrderedMap<int, int>{{1, 0}, {2, 5}}));
    Open<GradeSelectPresenter>();
    Do({"tap ReachedHighestGradeView", "expect \"None passed\"", "settle"});
}

TEST_F(GradeSelectTest, ASavedDeckOfAnotherAccountIsReplaced) {
    // The unusable deck is saved before the screen opens, since that is when the saved choice
    // matters. The start button must still become enabled, with one start entry for each chart of
    // the grade.
    LiveDeckSelectSaveData saved;
    saved.DeckId = 999;
    saved.Save();
    Open<GradeDeckSelectPresenter>([id = GetGrades().at(0)->Id](auto& screen) { return screen.InitializeAsync(id); });
    Do({"enabled StartButton"});
    EXPECT_EQ(GradeData::Current().StartInfos.size(), GetGrades().at(0)->Charts.size());
}

TEST_F(GradeSelectTest, TheStartButtonHasTheNumberOfSongsInAnyWording) {
    const auto grade = GetGrades().at(0);
    const auto expect = [&](const char* format) {
        Open<GradeDeckSelectPresenter>([id = grade->Id](auto& screen) { return screen.InitializeAsync(id); });
        // The inner Format puts the count into the wording, the outer one builds the step. With
        // three charts the steps look for "3 Songs" and then "3Song".
        Do({Format("expect StartButton/\"{0}\"", Format(format, grade->Charts.size()))});
    };
    expect("{0} Songs");
    // With the overriding texts gone, the button falls back to a wording without the space and the
    // plural.
    ReplaceTable<OverrideDefinedGameTextMaster>("");
    expect("{0}Song");
}

TEST_F(GradeSelectTest, ALinkToALockedGradeLeadsToTheList) {
    const auto open = [](const GradeMusicListMaster& grade) {
        CustomHrefCommand::Execute(Format("scene:GradeDeckSelect,{0}", grade.Id));
    };
    // The highest grade is still locked and leads to the list. The lowest one then opens its decks
    // through the same kind of link, so the list is not simply where all links end.
    open(*GetGrades().back());
    WaitFor<GradeSelectPresenter>();
    open(*GetGrades().front());
    WaitFor<GradeDeckSelectPresenter>();
}

TEST_F(GradeSelectTest, ARunCannotBePreparedBeyondTheSeason) {
    const auto grade = GetGrades().at(0);
    Open<GradeDeckSelectPresenter>([id = grade->Id](auto& screen) { return screen.InitializeAsync(id); });
    // The screen was opened in time, so the season has to be checked again when the button is
    // tapped.
    SetTime(grade->Season()->EndDate.AddMinutes(1));
    Do({"tap StartButton"});
    Answer("has become unavailable", "OK");
    WaitFor<GradeSelectPresenter>();
}

TEST_F(GradeSelectTest, ARefusedRunLeavesThePlayerAtTheDecks) {
    Open<GradeDeckSelectPresenter>([id = GetGrades().at(0)->Id](auto& screen) { return screen.InitializeAsync(id); });
    // Refused only after the decks are open, so that the start is what fails and not the screen.
    FailCall("IGradeService/StartAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("IGradeService/StartAsync");
    Do({"tap StartButton", "tap Popup/\"OK\"", "tap PreLiveOptionView/OkButton"});
    RunUntil([] { return PopupRoot::AnyPopup(); }, 60 * 30);
    Do({"tap Popup/\"OK\"", "absent Popup", "enabled StartButton"});
    // A cut-in left standing or links left disabled would outlast the failed start.
    EXPECT_FALSE(IsShown<LiveStartCutinModule>());
    EXPECT_TRUE(DeepLinkManager::IsEnabled());
}

} // namespace Zav
