/*
 * Plays graded exams against the local server and checks which requests it refuses, what a pass
 * records and how its reward is paid out. The fixture creates a user, takes the season that the
 * master lists last and keeps its grades in list order, so index 0 is the lowest exam. An attempt
 * is a chain: each chart is started with the play id of the chart before, finished, and only then
 * followed by the next. The later tests move the server clock past the end of the season while an
 * attempt or a reward is still open.
 */
#include "localserver/game/Player.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/services/IGradeService.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IMissionService.h"
#include "shared/services/IPresentService.h"
#include "tests/localserver/SampleServerTest.h"

using namespace LocalServer;

namespace {

class GradesTest : public SampleServerTest {
  protected:
    // The loop overwrites seasonId on each pass, so the last season in the list is the one that
    // stays. The grades can only be filtered after that loop, once the id is final.
    GradesTest() {
        CreateUser();
        for (const auto& season : GradeSeasonMaster::GetList())
            seasonId = season->Id; // the last one is running
        for (const auto& grade : GradeMusicListMaster::GetList())
            if (grade->SeasonId == seasonId)
                grades.push_back(grade);
    }

    IGradeService Service() { return {client}; }
    // A playId of 0 begins a new attempt, while the id of a finished chart continues that one. The
    // braces evaluate from left to right, so at() rejects a grade out of range before the
    // unchecked access beside it is reached; a negative grade turns into a huge index and is
    // rejected too.
    GradeStartRequest Request(int grade, size_t chart, int64_t playId) {
        return {playId, grades.at(size_t(grade))->Id, grades[size_t(grade)]->Charts.at(chart), 1};
    }
    static LiveFinishRequest Result(int64_t playId, int hp) {
        LiveFinishRequest result;
        result.PlayIdx = playId;
        result.ScoreData.Hp = hp;
        return result;
    }
    // Starts and finishes the charts of a grade in order with 300 HP left. The id from each start
    // goes into the next one, which is what ties the charts into one attempt. It begins at 0, so
    // an attempt that was left halfway before does not matter.
    void Pass(int grade) {
        int64_t playId = 0;
        for (size_t chart = 0; chart < grades.at(size_t(grade))->Charts.size(); ++chart) {
            playId = Run(Service().StartAsync(Request(grade, chart, playId)));
            Run(Service().FinishAsync(Result(playId, 300)));
        }
    }

    int seasonId = 0;
    std::vector<GradeMusicListMaster::Row> grades;
};

TEST_F(GradesTest, AGradeIsPassedChartByChart) {
    EXPECT_FALSE(Run(Service().GetSuccessMaxGradeAsync()));
    EXPECT_NE(StatusOf(Service().StartAsync(Request(1, 0, 0))), 0) << "the grade below comes first";
    EXPECT_NE(StatusOf(Service().StartAsync(Request(0, 1, 0))), 0) << "not from the middle";

    const int64_t first = Run(Service().StartAsync(Request(0, 0, 0)));
    EXPECT_NE(StatusOf(Service().StartAsync(Request(0, 1, first))), 0) << "the chart before is not finished";
    EXPECT_NE(StatusOf(Service().FinishAsync(Result(first, 0))), 0);
    EXPECT_NE(StatusOf(Service().FinishAsync(Result(first, 100'000))), 0);
    // The HP of 10 is the value that is accepted a few lines below, so the refusal can only come
    // from the count of perfect notes.
    auto impossible = Result(first, 10);
    impossible.ScoreData.PerfectCount = 100'000;
    EXPECT_NE(StatusOf(Service().FinishAsync(impossible)), 0) << "more notes than the chart has";
    Run(Service().FinishAsync(Result(first, 10)));
    EXPECT_NE(StatusOf(Service().FinishAsync(Result(first, 10))), 0) << "once";
    EXPECT_NE(StatusOf(Service().StartAsync(Request(0, 0, first))), 0) << "not the same chart again";

    // The attempt above stopped after its first chart. This fresh one goes through, and the
    // success count of 1 below shows that the abandoned attempt was not counted.
    Pass(0);
    const auto highest = Run(Service().GetSuccessMaxGradeAsync());
    ASSERT_TRUE(highest);
    EXPECT_EQ(highest->MaxGradeStep, grades[0]->GradeStep);
    EXPECT_EQ(highest->SuccessCount, 1);
    EXPECT_EQ(Run(Service().GetAllSeasonSuccessMaxGradeAsync()).at(seasonId), grades[0]->GradeStep);
}

TEST_F(GradesTest, WhatIsPassedAroundTheEndOfItsSeasonIsPaidThroughThePresentBox) {
    // Requests the home data first, so that presents which arrive with it are in the box when it
    // is read. Presents of the exams are recognised by the season name in their message. A
    // multiset keeps equal rewards apart, so a reward that is paid twice would show up as a
    // difference.
    const auto takeRewards = [&] {
        Run(IHomeService{client}.GetHomeDataAsync({}));
        std::multiset<std::pair<int, int>> rewards;
        for (const auto& [id, present] : Run(IPresentService{client}.GetAllPresentsAsync()).Presents)
            if (present.Message == grades[0]->Season()->Name)
                rewards.emplace(present.Reward.Id, present.Reward.Num);
        return rewards;
    };
    Pass(0);
    EXPECT_TRUE(takeRewards().empty()) << "the exams' own screen gives it";
    int64_t playId = 0;
    // The clock passes the end of the season after the first chart has started and before it is
    // finished. That finish and the later charts must still be accepted, because the attempt began
    // in time. A new attempt with playId 0 is refused right after the loop.
    for (size_t chart = 0; chart < grades[1]->Charts.size(); ++chart) {
        playId = Run(Service().StartAsync(Request(1, chart, playId)));
        if (chart == 0)
            server->GetClock().Set(grades[0]->Season()->EndDate.AddMinutes(1));
        Run(Service().FinishAsync(Result(playId, 10)));
    }
    EXPECT_EQ(StatusOf(Service().StartAsync(Request(0, 0, 0))), int(ApiStatusCode::TermsNotValid));
    // The expected presents are the mission rewards of both grades together: grade 0 was passed in
    // time but never collected, and grade 1 was finished after the end.
    std::multiset<std::pair<int, int>> both;
    for (const int grade : {0, 1})
        for (const Reward& reward : ToRewards(grades[size_t(grade)]->Mission()->RewardIds))
            both.emplace(reward.Id, reward.Num);
    EXPECT_EQ(takeRewards(), both);
    EXPECT_EQ(takeRewards(), both) << "once";
}

// Here the player collects the reward through the mission one minute after the season, before the
// home data is requested. The present box must then hold nothing under the season name, or the
// same reward would be paid a second time.
TEST_F(GradesTest, ARewardThatIsCollectedJustAfterTheSeasonIsPaidOnce) {
    Pass(0);
    server->GetClock().Set(grades[0]->Season()->EndDate.AddMinutes(1));
    const IMissionService missions{client};
    EXPECT_EQ(StatusOf(missions.ReceiveDetailRewardAsync(grades[0]->MissionId)), 0);
    EXPECT_NE(StatusOf(missions.ReceiveDetailRewardAsync(grades[0]->MissionId)), 0);
    Run(IHomeService{client}.GetHomeDataAsync({}));
    for (const auto& [id, present] : Run(IPresentService{client}.GetAllPresentsAsync()).Presents)
        EXPECT_NE(present.Message, grades[0]->Season()->Name);
}

TEST_F(GradesTest, ItsRewardWaitsAndTheNextGradeOpens) {
    const IMissionService missions{client};
    // Looks for the panel of the lowest grade's mission in whichever group holds it. None is also
    // the answer when no group has that panel, so the first expectation covers both a missing
    // panel and an unreached one.
    const auto state = [&] {
        const auto answer = Run(missions.GetMissionDetailsAsync(MissionCategory::Chart));
        for (const auto& [id, group] : answer.Groups)
            if (const auto panel = group.Panels.find(grades[0]->Mission()->PanelId); panel != group.Panels.end())
                return panel->second.State;
        return AchieveState::None;
    };
    EXPECT_EQ(state(), AchieveState::None);
    Pass(0);
    EXPECT_EQ(state(), AchieveState::JustComplete);
    Run(missions.ReceiveDetailRewardAsync(grades[0]->MissionId));
    EXPECT_EQ(state(), AchieveState::Completed);
    EXPECT_NE(StatusOf(missions.ReceiveDetailRewardAsync(grades[0]->MissionId)), 0) << "once";
    // The second grade is refused to a new player, so getting through it here shows that passing
    // and collecting the first has opened it.
    Pass(1);
}

} // namespace
