/*
 * Runs the mission screen against the local server, whose player and master rows a test changes to
 * bring about the case it needs. Claims are made by tapping, and their effect is read from the
 * player's stock, the category list or the popups. Other tests call the link, description and
 * beginner progress code directly, without opening the screen.
 */
#include "localserver/features/missions/Missions.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/BeginnersCurrentInfo.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/missions/MissionCategoryListView.h"
#include "client/scenes/missions/MissionTopPresenter.h"
#include "client/ui/missions/MissionDetailPopup.h"
#include "localserver/features/songgifts/SongGifts.h"
#include "shared/masters/CampaignMasters.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/StockMaster.h"
#include "tests/support/GameFixture.h"

namespace Zav {
namespace {

class MissionsTest : public GameFixture {
  protected:
    void OpenMissions() {
        // Load is not awaited, so the screen has to be waited for. Daily is the category that
        // later checks expect to be selected.
        MissionTopPresenter::Load(MissionCategory::Daily);
        WaitFor<MissionTopPresenter>();
    }
};

TEST_F(MissionsTest, ARefusedClaimGrantsNothingAndCanBeRepeated) {
    OpenMissions();
    // Only the first claim is refused, so the same button must still be there and work the second
    // time.
    FailCall("IMissionService/ReceiveDetailRewardAsync", ApiStatusCode::ConditionNotSatisfied, 1);
    ExpectError("ReceiveDetailRewardAsync");
    const int before = Player::GetStockNum(101);
    Do({"tap ReceiveButton"});
    Answer("not possible", "OK");
    EXPECT_EQ(Player::GetStockNum(101), before);
    Do({"tap ReceiveButton", "expect Rewards", "tap \"Close\""});
    EXPECT_GT(Player::GetStockNum(101), before);
}

TEST_F(MissionsTest, ClaimedBadgesAndTheSelectionStayWhenCellsAreRecycled) {
    OpenMissions();
    const auto list = Scenes::Find<MissionCategoryListView>();
    Do({"tap \"Collect all\"", "expect Rewards", "tap \"Close\"", "settle"});
    list->ScrollTopOrBottom(true);
    Do({"settle"});
    // Makes sure the list really moved to its end; otherwise no cell need have been reused and the
    // checks below would prove little.
    EXPECT_EQ(list->LastListItemID(), list->DataList().Count() - 1) << "the last category is in view";
    list->ScrollTopOrBottom(false);
    Do({"settle"});
    for (const auto& item : list->DataList()) {
        EXPECT_EQ(item.IsSelected, item.Category == MissionCategory::Daily);
        if (item.Category == MissionCategory::Daily)
            EXPECT_EQ(item.BadgeCount, 0);
    }
}

TEST_F(MissionsTest, CollectAllShowsWhatWasGranted) {
    OpenMissions(); // several rewards of today are waiting
    // The day changes while the screen still shows yesterday's missions. The popup must follow
    // what the server grants now, not the rewards that were waiting when the screen opened.
    SetTime(DateTimeHelper::Now().AddDays(1));
    Do({"tap \"Collect all\"", "wait SingleRewardText"}); // the only one of the new day
}

TEST_F(MissionsTest, TheBadgeCountsARewardThatAClaimHasOpened) {
    EditPlayer([](LocalServer::Player& player) { LocalServer::CompleteMission(player, 211); });
    OpenMissions();
    // Reads the first category afresh at each call. The first claim takes one reward away and
    // opens another, so a count of 3 would stay 3; the second claim opens none and leaves 2.
    const auto waiting = [list = Scenes::Find<MissionCategoryListView>()] { return list->DataList()[0].BadgeCount; };
    Do({"tap \"Warm-up\""});
    const int before = waiting();
    Do({"tap ReceiveButton", "expect Rewards", "tap \"Close\"", "settle"});
    EXPECT_EQ(waiting(), before) << "the last mission is received, and that for all of them waits";
    Do({"tap ReceiveButton", "expect Rewards", "tap \"Close\"", "settle"});
    EXPECT_EQ(waiting(), before - 1);
}

TEST_F(MissionsTest, AfterTheCampaignInvitersSeeTheirMissionsOnlyToClaimRewards) {
    // Opens the screen anew each time, so that the categories are built from the current time and
    // rows.
    const auto hasInvitations = [this] {
        Open<MissionTopPresenter>([](MissionTopPresenter& screen) {
            return screen.InitializeAsync(std::make_shared<MissionTopPresenter::Context>());
        });
        return std::ranges::any_of(Scenes::Find<MissionCategoryListView>()->DataList(),
                                   [](auto& item) { return item.Category == MissionCategory::Inviter; });
    };
    EXPECT_TRUE(hasInvitations());
    SetTime(UserInviteCampaignMaster::FirstOrDefault()->EndDate.AddDays(1));
    EXPECT_FALSE(hasInvitations());
    // Lowering the goal to 3 completes the mission, so a reward is waiting and the category
    // returns although the campaign is still over.
    OverrideRows<MissionDetailMaster>(
        R"({"Id": 201122, "ConditionValues": [3]})"); // as many as the veteran has invited
    EXPECT_TRUE(hasInvitations());
}

TEST_F(MissionsTest, AMissingRewardHidesNoOtherMission) {
    OverrideRows<MissionPanelMaster>(R"({"Id": 2, "AllCompleteRewardIds": [987654]})");
    OverrideRows<MissionDetailMaster>(R"({"Id": 204, "RewardIds": [987654]})");
    OpenMissions();
    Do({"expect \"Play 10 songs\"", "absent \"Make 5 full combos\""});
}

TEST_F(MissionsTest, HomeStillAnnouncesWhatThisScreenWasTold) {
    constexpr int SongId = 440001;
    EditPlayer([](LocalServer::Player& player) {
        player.State<LocalServer::SongGifts>().Add({.MusicId = SongId, .PresentedDateTime = player.now});
    });
    // The gift was added on the server only. If the client knew the song already, the last check
    // would pass without any announcement.
    ASSERT_FALSE(Player::Data()->Musics().contains(SongId));
    OpenMissions();
    Open<HomePresenter>();
    Answer("You received a song", "OK");
    EXPECT_TRUE(Player::Data()->Musics().contains(SongId));
}

TEST_F(MissionsTest, AMissionLeadsToItsSong) {
    MissionDetailMaster mission;
    mission.CommandId = 1; // songs
    mission.ConditionId = 1130001;
    // The values are the goal and then the song, while the link names the song first: 3 and 110002
    // become "110002,3". Without a second value the link opens the song selection with no song
    // chosen.
    mission.ConditionValues = {3, 110002};
    EXPECT_EQ(IMissionDetailExtensions::GetMissionLink(mission, {}), "scene:SingleMusicSelect,110002,3");
    mission.ConditionValues = {3};
    EXPECT_EQ(IMissionDetailExtensions::GetMissionLink(mission, {}), "scene:SingleMusicSelect");
    mission.ConditionId = 1050001;
    mission.Description = "Play [MusicName]. [MusicName]!";
    IMissionData drawn;
    drawn.ChallengeMusicId = 110002;
    // The song now comes from the drawn data, as the mission's own values hold none. The link ends
    // in 1, not in the 3 of ConditionValues, and the description has the song's name in both
    // places.
    EXPECT_EQ(IMissionDetailExtensions::GetMissionLink(mission, drawn), "scene:SingleMusicSelect,110002,1");
    EXPECT_EQ(IMissionDetailExtensions::GetMissionDescription(mission, drawn),
              "Play Slow Boats Home. Slow Boats Home!");
    mission.CommandId = 0;
    EXPECT_EQ(IMissionDetailExtensions::GetMissionLink(mission, drawn), "");
}

TEST_F(MissionsTest, WithoutBeginnerMissionsNobodyAsksForTheirProgress) {
    OverrideRows<MissionGroupMaster>(R"({"Id": 1, "EndDate": 1})");
    const int before = CountCalls("IMissionService/GetMissionDetailsAsync");
    // Asks repeatedly, since a missing group must not cause a new call at each question. The total
    // is compared with an earlier count because calls may have been made before.
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(Run(Player::TutorialMissionInfo().GetNextMissionIdAsync()), 0);
    EXPECT_EQ(CountCalls("IMissionService/GetMissionDetailsAsync"), before);
}

TEST_F(MissionsTest, HomeAndItsButtonsShareOneCallForTheBeginnersProgress) {
    BeginnersCurrentInfo& progress = Player::TutorialMissionInfo();
    // Forgets the progress already held, so that a call is needed. The three requests overlap, and
    // the later ones must join the first instead of sending their own.
    progress.TutorialMissionGroupInfo.reset();
    const int before = CountCalls("IMissionService/GetMissionDetailsAsync");
    Run(WhenAll(progress.UpdateGroupInfoAsync(), progress.UpdateGroupInfoAsync(),
                progress.UpdateTutorialCurrentInfoAsync())); // by the balloon
    EXPECT_EQ(CountCalls("IMissionService/GetMissionDetailsAsync"), before + 1);
}

} // namespace
} // namespace Zav
