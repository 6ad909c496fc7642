#include "client/app/popups/SimplePopup.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/core/Scene.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/outgame/Home.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

using BeginnerNavigationTest = GameFixture;

TEST_F(BeginnerNavigationTest, ButtonsThatAskTogetherGetOneInstruction) {
    constexpr int Mission = 103;
    ReplaceTable<TutorialNavigationMaster>(R"({"Id": 1, "MissionId": 103, "ButtonType": "Profile_ChangeCharacter"},
        {"Id": 2, "MissionId": 103, "ButtonType": "Popup_Select_Profile_Member",
         "OpenConditionTutorialNavigationId": 1})");
    Open<HomePresenter>();
    HomePresenter::RefreshTutorialMissionInfo({.HomeBeginnerMissionInfo = BeginnerMissionData{true, 0}}).Forget();
    Player::Data()->TutorialButtonRecords = {{1, RecordedTutorialButtonCategory::Navigation}};
    BeginnerMissionNavigationDisplayManager::UpdateCurrentMission(Mission);

    BeginnerMissionNavigationDisplayManager::ShowNaviTrial();
    BeginnerMissionNavigationDisplayManager::ShowNaviTrial();
    Do({"expect Select a member you like"});
    EXPECT_EQ(Scenes::FindAll<SimplePopup>().size(), 1U);
    Do({"tap Popup/\"OK\"", "settle", "absent SimplePopup"});
    BeginnerMissionNavigationDisplayManager::ShowNaviTrial();
    Do({"settle", "absent SimplePopup"});
}

} // namespace
} // namespace Zav
