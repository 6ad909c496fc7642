/*
 * Drives missions and achievements by emitting player actions or by playing lives, then reads
 * progress and collects rewards through the mission service. Daily missions sit in panels that
 * open step by step, while achievements form a chain that is not reset with the day. Reaching a
 * goal and collecting its reward are separate, and most tests look at what may happen between the
 * two: a full inventory, a new game day, a moved clock or returned voltage. The fixture's tables
 * are shared, and a test that needs others fills them anew.
 */
#include "localserver/features/missions/Missions.h"

#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IMissionService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

class MissionsTest : public ServerTest {
  protected:
    static constexpr int Daily = 1, FirstSteps = 2;

    MissionsTest() {
        // Missions and achievements pay 10 diamonds, the first daily panel 100 and the second
        // 1000, so a total tells which of them were paid.
        Fill<RewardMaster>(R"([{"Id": 1, "Category": "Stock", "RewardId": 1, "Amount": 10},
                               {"Id": 2, "Category": "Stock", "RewardId": 1, "Amount": 100},
                               {"Id": 3, "Category": "Stock", "RewardId": 1, "Amount": 1000}])");
        Fill<MissionGroupMaster>(
            R"([{"Id": 1, "Category": "Daily", "ResetType": "Daily", "StartDate": 0, "EndDate": 3155378975999999999},
                {"Id": 2, "Category": "Tutorial", "StartDate": 0, "EndDate": 3155378975999999999}])");
        Fill<MissionPanelMaster>(R"([{"Id": 11, "GroupId": 1, "Step": 1, "AllCompleteRewardIds": [2]},
                                     {"Id": 12, "GroupId": 1, "Step": 2, "AllCompleteRewardIds": [3]},
                                     {"Id": 21, "GroupId": 2, "Step": 1}, {"Id": 22, "GroupId": 2, "Step": 2}])");
        // The daily missions ask for two songs, a combo of 50 and, on the second panel, two plays
        // of song 7. The two beginner missions share one condition, so a single action reaches
        // both.
        Fill<MissionDetailMaster>(
            R"([{"Id": 101, "PanelId": 11, "ConditionId": 1010001, "ConditionValues": [2], "RewardIds": [1]},
                {"Id": 102, "PanelId": 11, "ConditionId": 1010002, "ConditionValues": [50], "RewardIds": [1]},
                {"Id": 103, "PanelId": 12, "ConditionId": 1010001, "ConditionValues": [2, 7], "RewardIds": [1]},
                {"Id": 201, "PanelId": 21, "ConditionId": 1020001, "ConditionValues": [1], "RewardIds": [1]},
                {"Id": 202, "PanelId": 22, "ConditionId": 1020001, "ConditionValues": [1], "RewardIds": [1]}])");
        Fill<AchievementMaster>(
            R"([{"Id": 1, "GroupId": 5, "Sequence": 1, "ConditionId": 1010001, "ConditionValues": [1], "RewardIds": [1]},
                {"Id": 2, "GroupId": 5, "Sequence": 2, "ConditionId": 1010001, "ConditionValues": [3],
                 "RewardIds": [1]}])");
        // Comes last, so that the player is created with all tables in place.
        CreateUser();
    }

    // Emits the action on the player directly, without a live or any other service call behind it.
    void Do(const PlayerAction& action) {
        server->EditPlayer(1, [&](Player& player) { player.Emit(action); });
    }
    IMissionService service() { return IMissionService{client}; }
    MissionGroupState GetGroup(int id, MissionCategory category) {
        return Run(service().GetMissionDetailsAsync(category)).Groups.at(id);
    }
    int Diamonds() { return GetUser().Stocks()[Diamond]; }
    void LimitDiamonds(int most) {
        Fill<StockMaster>(Format(R"([{{"Id": 1, "Category": "Diamond", "MaxAmount": {0}}}])", most));
    }
    // Lists the reached achievements that are not collected yet, followed by the current one.
    // Written for a single chain: each round of the loop starts the list anew.
    std::vector<int> WaitingAchievements() {
        std::vector<int> ids;
        for (const auto& [chain, status] : Run(service().GetAchievementStatusAsync())) {
            ids = status.ClearNotRewardIds;
            ids.push_back(status.CurrentId);
        }
        return ids;
    }
};

TEST_F(MissionsTest, ARewardIsGivenOnceAndOnlyWhenTheMissionIsReached) {
    const int before = Diamonds();
    Do({MissionCondition::PlaySongs});
    // One of the two songs that mission 101 asks for.
    EXPECT_EQ(GetGroup(Daily, MissionCategory::Daily).Panels[11].Values[101].Value, 1);
    EXPECT_EQ(RefusalOf(service().ReceiveDetailRewardAsync(101)), ApiStatusCode::ConditionNotSatisfied);
    Do({MissionCondition::PlaySongs});
    EXPECT_EQ(Run(service().GetMissionNotRewardBadgesAsync())[MissionCategory::Daily], 1);
    EXPECT_EQ(Run(service().ReceiveDetailRewardAsync(101)).Stocks.at(Diamond), before + 10);
    EXPECT_EQ(RefusalOf(service().ReceiveDetailRewardAsync(101)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(Diamonds(), before + 10);
    // A category with nothing to collect is missing from the badges rather than listed with 0.
    EXPECT_FALSE(Run(service().GetMissionNotRewardBadgesAsync()).contains(MissionCategory::Daily));
}

TEST_F(MissionsTest, TheNextStepOpensWhenAllMissionsAreReached) {
    const int before = Diamonds(); // today's first call, which resets the daily missions
    // Played with subject 7, the songs count for mission 103 as well, although its panel is not
    // open yet and its reward is refused.
    Do({.condition = MissionCondition::PlaySongs, .amount = 2, .subject = 7});
    EXPECT_EQ(GetGroup(Daily, MissionCategory::Daily).Step, 1);
    EXPECT_EQ(RefusalOf(service().ReceiveDetailRewardAsync(103)), ApiStatusCode::ConditionNotSatisfied);
    Do({.condition = MissionCondition::ReachCombo, .amount = 30, .isRecord = true});
    Do({.condition = MissionCondition::ReachCombo, .amount = 30, .isRecord = true}); // does not add up
    EXPECT_EQ(GetGroup(Daily, MissionCategory::Daily).Step, 1);
    Do({.condition = MissionCondition::ReachCombo, .amount = 60, .isRecord = true});
    // The combo of 60 completes panel 11. Mission 103 on panel 12 was reached before, so that
    // panel is complete at once and the step moves past the last one to 3.
    EXPECT_EQ(GetGroup(Daily, MissionCategory::Daily).Step, 3);

    Run(service().ReceiveCategoryAllRewardsAsync(MissionCategory::Daily));
    EXPECT_EQ(Diamonds(), before + 3 * 10 + 100 + 1000) << "the missions, and the panels that they complete";
    EXPECT_EQ(RefusalOf(service().ReceiveCategoryAllRewardsAsync(MissionCategory::Daily)),
              ApiStatusCode::ConditionNotSatisfied);
}

TEST_F(MissionsTest, AMissionWaitsWhileThePlayerCannotHoldItsReward) {
    const int before = Diamonds();
    Do({MissionCondition::PlaySongs, 2});
    Do({.condition = MissionCondition::ReachCombo, .amount = 50, .isRecord = true});
    // Room for one reward of 10 but not for a second: 10 + 10 is more than 15.
    LimitDiamonds(before + 15);
    Run(service().ReceiveCategoryAllRewardsAsync(MissionCategory::Daily));
    EXPECT_EQ(Diamonds(), before + 10) << "one of two";
    EXPECT_EQ(Run(service().GetMissionNotRewardBadgesAsync())[MissionCategory::Daily], 1);
    // A different refusal than for a mission that is not reached: the reward is earned and stays
    // collectable once there is room.
    EXPECT_EQ(RefusalOf(service().ReceiveCategoryAllRewardsAsync(MissionCategory::Daily)),
              ApiStatusCode::RewardLimitExceed);
    EXPECT_EQ(RefusalOf(service().ReceiveDetailRewardAsync(102)), ApiStatusCode::RewardLimitExceed);

    LimitDiamonds(before + 20);
    Run(service().ReceiveDetailRewardAsync(102));
    // The last 10 diamonds have filled the limit, so nothing of the panel's 100 fits.
    EXPECT_EQ(RefusalOf(service().ReceivePanelRewardAsync(11)), ApiStatusCode::RewardLimitExceed);
    EXPECT_EQ(Diamonds(), before + 20);
}

TEST_F(MissionsTest, AnAchievementSendsWhatThePlayerCannotHoldToThePresentBox) {
    const int before = Diamonds();
    Do({MissionCondition::PlaySongs, 3});
    LimitDiamonds(before + 10);
    // Both achievements count as received though only the first reward fits. Unlike a mission, the
    // second does not wait but is sent as a present.
    EXPECT_EQ(Run(service().ReceiveAllAchievementReward2Async()).ReceivedIds, std::vector({1, 2}));
    EXPECT_EQ(Diamonds(), before + 10);
    const auto presents = Run(IPresentService{client}.GetAllPresentsAsync()).Presents;
    ASSERT_EQ(presents.size(), 1u);
    EXPECT_EQ(presents.begin()->second.Reward.Num, 10);
}

TEST_F(MissionsTest, TheAchievementsOfAnEventCountOnlyWhileItRuns) {
    // Replaces the chain by one achievement that is tied to an event type. Its goal of 5 is not
    // reached here, so the value shows the plain count.
    Fill<AchievementMaster>(R"([{"Id": 1, "GroupId": 5, "Sequence": 1, "ConditionId": 1010001, "ConditionValues": [5],
                                 "RewardIds": [1], "EventType": "Medley"}])");
    const auto play = [this](const char* running) {
        Fill<EventMaster>(Format(R"([{{"Id": 1, "Type": "{0}", "EndDate": 3155378975999999999}}])", running));
        Do({MissionCondition::PlaySongs});
        return Run(service().GetAchievementStatusAsync()).at(5).Value;
    };
    // A song played during another event leaves no trace, so the next one counts as the first.
    EXPECT_EQ(play("Slot"), 0);
    EXPECT_EQ(play("Medley"), 1);
}

TEST_F(MissionsTest, AReachedMissionStillWaitsAfterTheClockWasAhead) {
    const int before = Diamonds();
    Do({MissionCondition::PlaySongs, 2});
    const auto isWaiting = [&] {
        return Run(service().GetMissionNotRewardBadgesAsync()).contains(MissionCategory::Daily);
    };
    for (const int days : {1, 30}) {
        server->GetClock().Advance(TimeSpan::FromDays(days));
        // On the later day the daily missions start from nothing. Going back has to bring up the
        // progress of the earlier day, not an empty one.
        EXPECT_FALSE(isWaiting());
        server->GetClock().Advance(TimeSpan::FromDays(-days));
        EXPECT_TRUE(isWaiting());
    }
    Run(service().ReceiveDetailRewardAsync(101));
    EXPECT_EQ(Diamonds(), before + 10);
}

TEST_F(MissionsTest, DailyMissionsResetWithTheGameDay) {
    server->GetClock().Set(*DateTime::Parse("2026-03-01 07:50"));
    // Does the reset of this game day before anything is counted.
    Run(service().GetMissionNotRewardBadgesAsync());
    Do({MissionCondition::PlaySongs, 2});
    EXPECT_EQ(GetGroup(Daily, MissionCategory::Daily).Panels[11].Values[101].State, AchieveState::JustComplete);
    // From 07:50 to 08:10, across the start of the game day at 08:00. The calendar date stays the
    // same.
    server->GetClock().Advance(TimeSpan::FromMinutes(20));
    // The reward was reached but not collected, and the reset takes it away.
    EXPECT_EQ(RefusalOf(service().ReceiveDetailRewardAsync(101)), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(GetGroup(Daily, MissionCategory::Daily).Panels[11].Values[101].Value, 0);
    EXPECT_EQ(WaitingAchievements(), std::vector({1, 2})) << "these last for ever";
}

TEST_F(MissionsTest, AGroupThatOpensDuringTheGameDayKeepsItsProgress) {
    const DateTime opening(2026, 3, 3); // eight hours before the next game day
    Fill<MissionGroupMaster>(Format(
        R"([{{"Id": 1, "Category": "Daily", "StartDate": {0}, "EndDate": 3155378975999999999}}])", opening.Ticks()));
    server->GetClock().Set(opening.AddHours(-1));
    // Asks an hour before the opening, so the player's state is already up to date for this game
    // day when the group appears.
    Run(service().GetMissionNotRewardBadgesAsync());
    server->GetClock().Set(opening.AddHours(1));
    Do({MissionCondition::PlaySongs, 2});
    Run(service().ReceiveDetailRewardAsync(101));
    // One hour into the next game day. The group has no reset type, so the collected mission must
    // still be known as such.
    server->GetClock().Set(opening.AddHours(9));
    EXPECT_EQ(GetGroup(Daily, MissionCategory::Daily).Panels[11].Values[101].State, AchieveState::Completed);
}

TEST_F(MissionsTest, AFullComboHasAllNotesOfTheModeThatWasPlayed) {
    Fill<ChartNoteCountMaster>(R"([{"ChartId": 1100014, "ManualNoteCount": 100, "SimpleNoteCount": 50}])");
    // A goal of 9 is more than the plays below can reach, so the values go on counting.
    Fill<MissionDetailMaster>(R"([{"Id": 101, "PanelId": 11, "ConditionId": 1010003, "ConditionValues": [9]},
                                  {"Id": 102, "PanelId": 11, "ConditionId": 1050002, "ConditionValues": [9]}])");
    struct Play {
        const char* name;
        int combo;
        bool isSimpleMode;
        int fullCombos; ///< so far
    };
    // The same player goes through all rows, so the expected number adds up. A combo of 50 is half
    // of the 100 notes in the normal mode but all notes of the simple mode.
    for (const auto& [name, combo, isSimpleMode, fullCombos] :
         {Play{"it played itself", 0, false, 0}, Play{"half of it did", 50, false, 0}, Play{"all notes", 100, false, 1},
          Play{"all notes of the simple mode", 50, true, 2}}) {
        const int64_t id = Run(ILiveService{client}.StartSoloLiveAsync({.ChartIds = {Chart}, .DeckId = 1})).PlayIdx;
        Run(ILiveService{client}.FinishAsync({.PlayIdx = id,
                                              .ScoreData = {.Hp = 1, .MaxCombo = combo, .PerfectCount = combo},
                                              .IsSimpleMode = isSimpleMode}));
        for (const int mission : {101, 102}) // the other one asks for the song of the day
            EXPECT_EQ(GetGroup(Daily, MissionCategory::Daily).Panels[11].Values[mission].Value, fullCombos) << name;
    }
}

TEST_F(MissionsTest, VoltageThatIsReturnedNoLongerCounts) {
    // Replaces the whole table, so the hour at which the game day starts has to be given again
    // beside the values for the loop.
    Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 8}, {"Type": "AutoLoopLiveRecoveryItemIds"},
                                {"Type": "AutoLoopLiveMaxCountNormal", "Value": 4}])");
    Fill<MissionDetailMaster>(
        R"([{"Id": 101, "PanelId": 11, "ConditionId": 1060002, "ConditionValues": [2], "RewardIds": [1]}])");
    Fill<AchievementMaster>(R"([{"Id": 1, "GroupId": 5, "ConditionId": 1060002, "ConditionValues": [2]}])");
    const auto begin = [this] {
        AutoLoopLiveInitialStartRequest series;
        // The live's own fields belong to the base class, so that part is assigned as a whole and
        // the loop count set after it.
        static_cast<LiveStartRequest&>(series) = {.ChartIds = {Chart}, .VoltageUseCount = 2, .DeckId = 1};
        series.LoopNum = 1;
        Run(IAutoLoopLiveService{client}.InitialStartAsync(series));
    };
    const auto giveUp = [this] { Run(IAutoLoopLiveService{client}.BreakAsync()); };
    const auto describe = [this] {
        const auto mission = GetGroup(Daily, MissionCategory::Daily).Panels[11].Values[101];
        return std::pair(mission.State, mission.Value);
    };
    begin();
    EXPECT_EQ(describe(), std::pair(AchieveState::JustComplete, 2));
    giveUp();
    // The broken series gives its voltage back, and the mission falls from reached to not begun.
    // The achievement on the same condition is taken back too.
    EXPECT_EQ(describe(), std::pair(AchieveState::None, 0));
    EXPECT_EQ(RefusalOf(service().ReceiveAchievementRewardAsync(1)), ApiStatusCode::ConditionNotSatisfied);

    server->EditPlayer(1, [](Player& player) {
        // A reference, so the sizes below show the news as it stands after each call. Spending 2
        // voltage reaches one mission and one achievement, and returning it removes both entries.
        const auto& news = player.State<MissionNews>();
        player.SpendVoltage(2);
        EXPECT_EQ(news.missions.size() + news.achievements.size(), 2u) << "the player is told again";
        player.ReturnVoltage(2);
        EXPECT_EQ(news.missions.size() + news.achievements.size(), 0u) << "unless it comes back at once";
    });

    begin();
    Run(service().ReceiveDetailRewardAsync(101));
    giveUp();
    // Once the reward is collected, returned voltage no longer lowers the mission.
    EXPECT_EQ(describe(), std::pair(AchieveState::Completed, 2));
}

TEST_F(MissionsTest, OnlyWhatTheGameReportsCountsFromOutside) {
    // Builds the target that would stand for playing songs, using the distance from
    // ChangeNoteDesign. Sent twice it would complete mission 101, so the value must stay at 0.
    const auto songs = MissionTarget(int(MissionCondition::PlaySongs) - int(MissionCondition::ChangeNoteDesign));
    EXPECT_EQ(RefusalOf(service().ProcessMissionAsync({songs, songs})), ApiStatusCode::ConditionNotSatisfied);
    EXPECT_EQ(GetGroup(Daily, MissionCategory::Daily).Panels[11].Values[101].Value, 0);
    Run(service().ProcessMissionAsync({MissionTarget::ShareClub}));
}

TEST_F(MissionsTest, BeginnersCollectOneMissionAfterTheOther) {
    Do({MissionCondition::TrainCards});
    // Both beginner missions are reached by now, but here the step moves on only when the reward
    // is collected, not when the goal is met as with the daily panels.
    EXPECT_EQ(GetGroup(FirstSteps, MissionCategory::Tutorial).Step, 1);
    EXPECT_EQ(RefusalOf(service().ReceiveDetailRewardAsync(202)), ApiStatusCode::ConditionNotSatisfied);
    Run(service().ReceiveDetailRewardAsync(201));
    EXPECT_EQ(GetGroup(FirstSteps, MissionCategory::Tutorial).Step, 2);
    Run(service().ReceiveDetailRewardAsync(202));
}

TEST_F(MissionsTest, TheBeginnersBadgeCountsOnlyWhatCanBeCollected) {
    // The two missions now have different conditions, so the second can be reached before the
    // first.
    Fill<MissionDetailMaster>(
        R"([{"Id": 201, "PanelId": 21, "ConditionId": 1020001, "ConditionValues": [1], "RewardIds": [1]},
            {"Id": 202, "PanelId": 22, "ConditionId": 1010001, "ConditionValues": [1], "RewardIds": [1]}])");
    const auto badge = [this] {
        return Run(IHomeService{client}.GetHomeDataAsync({}))
            .HomeBeginnerMissionInfo.value()
            .UnrewardedBeginnerMissionCount;
    };
    Do({MissionCondition::PlaySongs});
    EXPECT_EQ(badge(), 0) << "the first mission is still open";
    Do({MissionCondition::TrainCards});
    // Mission 202 was reached earlier and is held back only by 201, so both count as soon as the
    // first is reached, before either is collected.
    EXPECT_EQ(badge(), 2) << "the second follows at once";
}

TEST_F(MissionsTest, AChainShowsWhatWaitsAndWhatComesNext) {
    // Nothing is reached yet, so the list holds only the current achievement.
    EXPECT_EQ(WaitingAchievements(), std::vector({1}));
    Do({MissionCondition::PlaySongs});
    EXPECT_EQ(WaitingAchievements(), std::vector({1, 2}));
    Do({MissionCondition::PlaySongs, 5});
    // Six songs reach both goals. The second may be collected before the first, which then remains
    // alone in the list.
    Run(service().ReceiveAchievementRewardAsync(2));
    EXPECT_EQ(WaitingAchievements(), std::vector({1}));
    EXPECT_EQ(Run(service().ReceiveAllAchievementReward2Async()).ReceivedIds, std::vector({1}));
    EXPECT_TRUE(Run(service().GetAchievementStatusAsync()).empty()) << "nothing is left of the chain";
}

} // namespace
