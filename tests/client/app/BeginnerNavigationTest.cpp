/*
 * Tests the arrows and instructions that lead a beginner through the steps of a mission, on real
 * screens with a local server. Each test replaces the table of steps, opens home and makes one
 * mission current; buttons are then offered to the display manager, which puts an arrow on the one
 * whose step is next. A step can depend on an earlier one, and finished steps are kept in the
 * player's TutorialButtonRecords. Some tests tap through scripts, which let frames pass, while
 * others call the code directly to check what happens before a frame or a response.
 */
#include "client/api/StatusCodeMessageHelper.h"
#include "client/app/popups/Popup.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/app/tutorial/TutorialButton.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/cards/upgrade/CardUpgradePresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "engine/core/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "localserver/game/Player.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/outgame/Home.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

// The steps in the tables below repeat this number as their MissionId.
constexpr int Mission = 103;

/// Opens home, which offers the missions, with these steps for the current one.
class BeginnerNavigationTest : public GameFixture {
  protected:
    // Takes the steps as JSON objects separated by commas, without the brackets of an array. The
    // table is replaced before home opens, so that its buttons already meet the new steps.
    void Begin(std::string_view steps) {
        ReplaceTable<TutorialNavigationMaster>(steps);
        Open<HomePresenter>();
        HomePresenter::RefreshTutorialMissionInfo({.HomeBeginnerMissionInfo = BeginnerMissionData{true, 0}}).Forget();
        BeginnerMissionNavigationDisplayManager::UpdateCurrentMission(Mission);
    }
};

TEST_F(BeginnerNavigationTest, ButtonsThatAskTogetherGetOneInstruction) {
    Begin(R"({"Id": 1, "MissionId": 103, "ButtonType": "Profile_ChangeCharacter"},
        {"Id": 2, "MissionId": 103, "ButtonType": "Popup_Select_Profile_Member",
         "OpenConditionTutorialNavigationId": 1})");
    // Marks step 1 as done, which opens step 2, the one that depends on it.
    Player::Edit().TutorialButtonRecords = {{1, RecordedTutorialButtonCategory::Navigation}};

    BeginnerMissionNavigationDisplayManager::ShowNaviTrial();
    // Asks again before the first popup could be closed. One OK must be enough to get rid of both
    // requests.
    BeginnerMissionNavigationDisplayManager::ShowNaviTrial();
    Do({"expect Select a member you like", "tap Popup/\"OK\"", "settle", "absent SimplePopup"});
    // Once the instruction has been read, asking again shows nothing.
    BeginnerMissionNavigationDisplayManager::ShowNaviTrial();
    Do({"settle", "absent SimplePopup"});
}

TEST_F(BeginnerNavigationTest, AStepThatTheServerRefusesIsShownAgain) {
    Begin(R"({"Id": 1, "MissionId": 103, "ButtonType": "Home_Unit"})");
    // Offers the buttons by hand, as home was already open when the mission became current.
    for (const auto& button : Scenes::FindAll<TutorialButton>())
        BeginnerMissionNavigationDisplayManager::CheckAndAddButton(button);
    const auto before = Player::Data()->TutorialButtonRecords.size();
    FailCall("IUserService/RecordUnlockedButtonAsync", ApiStatusCode::ConditionNotSatisfied);
    ExpectError("RecordUnlockedButtonAsync");
    Do({"tap UnitButton"});
    Answer(StatusCodeMessageHelper::GetMessage(int(ApiStatusCode::ConditionNotSatisfied)), "OK");
    // The refused step was not kept as done, so it is still the next one.
    EXPECT_EQ(Player::Data()->TutorialButtonRecords.size(), before);
}

TEST_F(BeginnerNavigationTest, TheNextArrowDoesNotWaitForTheServer) {
    Begin(R"({"Id": 1, "MissionId": 103, "ButtonType": "Home_Unit"},
        {"Id": 2, "MissionId": 103, "ButtonType": "Home_Club", "OpenConditionTutorialNavigationId": 1})");
    std::map<TutorialButtonType, Ptr<TutorialButton>> buttons;
    for (const auto& button : Scenes::FindAll<TutorialButton>())
        buttons[button->ButtonType()] = button;
    BeginnerMissionNavigationDisplayManager::CheckAndAddButton(buttons.at(TutorialButtonType::Home_Unit));
    // Clicks directly instead of through Do, so no frame runs and no response can be handled
    // before the next button is offered.
    buttons.at(TutorialButtonType::Home_Unit)->GetComponent<Button>()->Click();
    BeginnerMissionNavigationDisplayManager::CheckAndAddButton(buttons.at(TutorialButtonType::Home_Club));
    // One arrow in total: that of the club has come and that of the unit is gone.
    EXPECT_EQ(Scenes::FindAll<TutorialNavigator>().size(), 1U);
}

TEST_F(BeginnerNavigationTest, TheBackKeyClosesAQuestionAboveTheArrow) {
    Begin(R"({"Id": 1, "MissionId": 103, "ButtonType": "Home_Unit"})");
    // The question is opened before the arrow, so the arrow is the newer of the two when the back
    // key is pressed.
    Popup().ShowOkCancelPopupAsync("Really?").Forget();
    Do({"expect Really?", "settle"});
    for (const auto& button : Scenes::FindAll<TutorialButton>())
        BeginnerMissionNavigationDisplayManager::CheckAndAddButton(button);
    ASSERT_EQ(Scenes::FindAll<TutorialNavigator>().size(), 1U);
    // The first press closes the question. The second finds only the arrow, which blocks the key
    // with a message.
    Do({"back", "absent Popup", "back", "expect The Back button is currently unavailable."});
}

TEST_F(BeginnerNavigationTest, TheBackButtonLeadsOnOnlyFromTheMissions) {
    // Here the step itself is the back button, so the key must work although an arrow is shown.
    Begin(R"({"Id": 1, "MissionId": 106, "ButtonType": "BeginnersMission_BackButton"})");
    Open<BeginnersMissionPresenter>();
    Do({"wait TutorialNavigator"});
    // This screen must not show the arrow, even though the step is still open.
    Open<CardTopPresenter>(); // as by a mission's shortcut
    Do({"settle", "absent TutorialNavigator"});
    Open<BeginnersMissionPresenter>();
    // Back leads to the screen that was open before the missions, and is not blocked as it is on
    // home.
    Do({"wait TutorialNavigator", "back", "wait CardTop"});
}

/// Members are trained with items that are chosen first.
class TrainingNavigationTest : public BeginnerNavigationTest {
  protected:
    void Train(std::string_view steps) {
        Begin(steps);
        for (const auto& button : Scenes::FindAll<TutorialButton>(true)) // the header's were there before
            BeginnerMissionNavigationDisplayManager::CheckAndAddButton(button);
        const auto card = Card::CreateMinimumCard(10001, CardIllustType::Normal);
        // The server needs the card as well, because the training is a call that it has to accept.
        EditPlayer([&](LocalServer::Player& player) { player.data.Cards()[card->Id] = card; });
        Open<CardUpgradePresenter>([card](CardUpgradePresenter& screen) { return screen.InitializeAsync(card); });
    }
    /// Whether the arrow points at this button, because it disappears with the press.
    bool Follow(const std::string& button) {
        Do({"wait TutorialNavigator"});
        // Holds this very arrow, and the pointer becomes empty when it is destroyed. An arrow that
        // appears for the next step is another object and does not hide the result.
        const auto arrow = Scenes::Find<TutorialNavigator>();
        Do({"tap " + button, "settle"});
        return !arrow;
    }
};

TEST_F(TrainingNavigationTest, OnlyWhoHasTrainedIsLedHome) {
    // Three steps in a chain: run the training, close its result, go home. Each opens when the one
    // before is done.
    Train(R"({"Id": 1, "MissionId": 103, "ButtonType": "Training_Run"},
        {"Id": 2, "MissionId": 103, "ButtonType": "TrainingResultPopup_Close", "OpenConditionTutorialNavigationId": 1},
        {"Id": 3, "MissionId": 103, "ButtonType": "Header_Home", "OpenConditionTutorialNavigationId": 2})");
    Do({"settle", "absent TutorialNavigator", "tap Item/Plus"}); // without an item nobody can be trained
    EXPECT_TRUE(Follow("ConfirmButton"));
    // After the press the arrow stays away, even if the question is canceled. The second press
    // confirms, and the animations are skipped until the result is there.
    Do({"tap Popup/\"Cancel\"", "settle", "absent TutorialNavigator", "tap ConfirmButton", "tap Popup/\"OK\"",
        "dismiss AnimationSkipButton until ResultOkButton"});
    EXPECT_TRUE(Follow("ResultOkButton"));
    EXPECT_TRUE(Follow("HomeButton"));
}

TEST_F(TrainingNavigationTest, TheArrowLeavesAButtonThatIsPassedOrOff) {
    Train(R"({"Id": 1, "MissionId": 103, "ButtonType": "Training_Recommendation"},
        {"Id": 2, "MissionId": 103, "ButtonType": "Training_Run", "OpenConditionTutorialNavigationId": 1})");
    // An item chosen by hand makes the recommendation unnecessary. Its arrow goes away, but step 2
    // gets none, since step 1 was never recorded.
    Do({"wait TutorialNavigator", "tap Item/Plus", "tap ConfirmButton", "tap Popup/\"Cancel\"", "settle",
        "absent TutorialNavigator"});
    Player::Edit().TutorialButtonRecords = {{1, RecordedTutorialButtonCategory::Navigation}};
    // Resetting takes the items away and the button can no longer be used, so the arrow leaves;
    // choosing an item again brings it back.
    Do({"tap Item/Plus", "wait TutorialNavigator", "tap ResetButton", "settle", "absent TutorialNavigator",
        "tap Item/Plus"});
    EXPECT_TRUE(Follow("ConfirmButton"));
}

TEST_F(TrainingNavigationTest, TheLevelsResultIsNoStepOfTheSkillsMission) {
    // The steps belong to the skill upgrade, while the test trains the level. Both results have an
    // OK button, and this one must not count as the step.
    Train(R"({"Id": 1, "MissionId": 103, "ButtonType": "SkillUp_Run"},
        {"Id": 2, "MissionId": 103, "ButtonType": "SkillUpgrade_ResultOkButton", "OpenConditionTutorialNavigationId": 1})");
    Do({"tap Item/Plus", "tap ConfirmButton", "tap Popup/\"OK\"", "dismiss AnimationSkipButton until ResultOkButton",
        "tap ResultOkButton", "settle"});
    // Counts the calls that reached the server, so a step recorded by mistake would be found even
    // if no arrow was shown.
    EXPECT_EQ(CountCalls("RecordUnlockedButton"), 0);
}

TEST_F(BeginnerNavigationTest, TheMenusArrowBelongsToTheMenu) {
    Begin(R"({"Id": 1, "MissionId": 103, "ButtonType": "Home_Unit"})");
    Open<CardTopPresenter>();
    // The step's button is also in the menu. The arrow must be inside the popup, where it opens
    // and closes with it.
    Do({"tap MenuButton/MenuButton", "wait OptionMenuPopup/TutorialNavigatorForPopup"});
}

TEST_F(BeginnerNavigationTest, TheArrowReturnsWithItsScreen) {
    Begin(R"({"Id": 1, "MissionId": 103, "ButtonType": "Unit_UnitEdit"})");
    // The second visit finds an arrow that was neither lost with the first screen nor added to a
    // leftover one.
    for (int visit : {1, 2}) {
        Open<CardTopPresenter>();
        EXPECT_EQ(Scenes::FindAll<TutorialNavigator>().size(), 1U) << "on visit " << visit;
    }
}

TEST_F(BeginnerNavigationTest, TheArrowIsHiddenWithItsButton) {
    Begin(R"({"Id": 1, "MissionId": 103, "ButtonType": "Home_Unit"})");
    Ptr<CanvasGroup> group;
    // Offers each button in the initializer of the if, and keeps the group of the one that gets
    // the arrow.
    for (const auto& button : Scenes::FindAll<TutorialButton>())
        if (BeginnerMissionNavigationDisplayManager::CheckAndAddButton(button);
            button->ButtonType() == TutorialButtonType::Home_Unit)
            group = button->GetComponentInParent<CanvasGroup>();
    const Ptr<RectTransform> arrow = Scenes::Find<TutorialNavigator>()->Arrow();
    // Read anew on each call, since the value changes as frames run.
    const auto alpha = [&] { return CanvasGroup::On(arrow->gameObject()).alpha; };
    Do({"settle"});
    EXPECT_EQ(alpha(), 1);
    // Hides the group of the button, not the arrow, which has to follow by itself within the next
    // frames.
    group->SetAlpha(0); // as during a talk in the town
    Do({"settle"});
    EXPECT_EQ(alpha(), 0);
}

TEST_F(BeginnerNavigationTest, TheArrowIsAboveTheHeaders) {
    Begin(R"({"Id": 1, "MissionId": 103, "ButtonType": "Home_Unit"})");
    for (const auto& button : Scenes::FindAll<TutorialButton>())
        BeginnerMissionNavigationDisplayManager::CheckAndAddButton(button);
    const auto arrows = Scenes::FindAll<TutorialNavigator>();
    ASSERT_EQ(arrows.size(), 1U);
    // Compares with each header that is present; an equal order would not be enough, as it leaves
    // open which one is drawn on top.
    for (const auto& header : Scenes::FindAll<StatusHeaderModule>())
        EXPECT_GT(arrows.front()->GetComponent<Canvas>()->SortingOrder(),
                  header->GetComponent<Canvas>()->SortingOrder());
}

} // namespace
} // namespace Zav
