/*
 * Checks how mission progress and login bonuses last or start over when the server restarts with
 * content of other dates, also after days on which the clock was wrong. The constructor fills the
 * rows that stay the same; Publish writes the dated ones, sets the time and starts the server. Row
 * 1 starts with the cycle and begins anew with a later one, while row 2 has no start date and goes
 * on. The sequence of published days is the real input of a test, because a bonus counts the days
 * on which the player was there.
 */
#include "localserver/features/missions/PlayerAction.h"
#include "localserver/game/Player.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/LoginBonusMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IHomeService.h"
#include "shared/services/IMissionService.h"
#include "tests/localserver/ServerTest.h"

using namespace LocalServer;

namespace {

class CycleTest : public ServerTest {
  protected:
    static constexpr int Returning = 1, Lasting = 2; // the ids of mission groups, missions and login bonuses

    CycleTest() {
        Fill<RewardMaster>(R"([{"Id": 1, "Category": "Stock", "RewardId": 1, "Amount": 10}])");
        Fill<MissionPanelMaster>(R"([{"Id": 1, "GroupId": 1, "Step": 1}, {"Id": 2, "GroupId": 2, "Step": 1}])");
        Fill<MissionDetailMaster>(
            R"([{"Id": 1, "PanelId": 1, "ConditionId": 1010001, "ConditionValues": [5]},
                {"Id": 2, "PanelId": 2, "ConditionId": 1010001, "ConditionValues": [5]}])");
        Fill<LoginBonusItemMaster>(R"([{"LoginBonusId": 1, "Sequence": 1, "RewardIds": [1]},
                                       {"LoginBonusId": 1, "Sequence": 2, "RewardIds": [1]},
                                       {"LoginBonusId": 1, "Sequence": 3, "RewardIds": [1]},
                                       {"LoginBonusId": 1, "Sequence": 4, "RewardIds": [1]},
                                       {"LoginBonusId": 2, "Sequence": 1, "RewardIds": [1]},
                                       {"LoginBonusId": 2, "Sequence": 2, "RewardIds": [1]},
                                       {"LoginBonusId": 2, "Sequence": 3, "RewardIds": [1]}])");
    }

    /// Publishes the content of a day and starts the server on it.
    void Publish(DateTime cycleStart, int day) {
        // Both masters get the same two rows, so mission group and login bonus with one id return
        // or last together. Only row 1 receives the start date.
        const std::string start = std::to_string(cycleStart.Ticks());
        const std::string rows =
            R"([{"Id": 1, "Category": 3, "Type": 1, "EndDate": 3155378975999999999, "StartDate": )" + start +
            R"(}, {"Id": 2, "Category": 3, "Type": 0, "EndDate": 3155378975999999999}])";
        Fill<MissionGroupMaster>(rows);
        Fill<LoginBonusMaster>(rows);
        WriteFileSafely(content / "cycle.txt", Format("{0:yyyy-MM-dd}", cycleStart));
        // Days count from 0 at the start of the cycle: a start on 23 February and day 2 give noon
        // on 25 February. The time, like the content, must be in place before Start.
        options.now = cycleStart.AddDays(day).AddHours(12);
        Start();
    }
    void PlaySong() {
        server->EditPlayer(1, [](Player& player) { player.Emit(PlayerAction{MissionCondition::PlaySongs}); });
    }
    // One number serves as the id of group, panel and mission, because the constructor gives all
    // three the same id.
    int SongsPlayed(int group) {
        const auto category = MissionGroupMaster::Get(group)->Category;
        return Run(IMissionService{client}.GetMissionDetailsAsync(category))
            .Groups.at(group)
            .Panels[group]
            .Values[group]
            .Value;
    }
    // Besides reading the number, this fails if the answer does not list the bonus, because at()
    // throws.
    int VisitHome(int bonus) {
        return Run(IHomeService{client}.GetHomeDataAsync({})).LoginBonuses.at(bonus).TodaySequence;
    }
};

TEST_F(CycleTest, ProgressLastsUntilARowReturnsWithALaterStart) {
    // The rounds lie 49 days apart, so day 49 of the first and day 0 of the second are the same
    // date, 13 April.
    const DateTime first(2026, 2, 23), second = first.AddDays(49);
    Publish(first, 2);
    CreateUser();
    EXPECT_EQ(VisitHome(Returning), 1);
    PlaySong();

    Publish(first, 3);
    EXPECT_EQ(SongsPlayed(Returning), 1);
    EXPECT_EQ(VisitHome(Returning), 2);

    // The old content is still published on the day of the change, so the day has begun before the new round.
    Publish(first, 49);
    EXPECT_EQ(SongsPlayed(Lasting), 1);
    Publish(second, 0);
    EXPECT_EQ(SongsPlayed(Returning), 0);
    EXPECT_EQ(SongsPlayed(Lasting), 1);
    PlaySong();
    EXPECT_EQ(SongsPlayed(Returning), 1);
    const auto bonuses = Run(IHomeService{client}.GetHomeDataAsync({})).LoginBonuses;
    EXPECT_EQ(bonuses.at(Returning).TodaySequence, 1);
    // Three days count for the lasting bonus: day 2, day 3 and the day of the change, which was
    // published under both rounds but counts once.
    EXPECT_EQ(bonuses.at(Lasting).TodaySequence, 3);
}

TEST_F(CycleTest, ARoundGoesOnAfterTheClockWasWrong) {
    const DateTime first(2026, 2, 23), second = first.AddDays(49);
    Publish(first, 1);
    CreateUser();
    EXPECT_EQ(VisitHome(Returning), 1);
    PlaySong();
    int day = 1;
    // The clock is wrong by 49 days, first ahead and then back. On the wrong date the bonus begins
    // at 1; back in the first round it goes on with 2 and then 3, and the song played in between
    // is not added to the one from before.
    for (const DateTime wrong : {second, first.AddDays(-49)}) {
        Publish(wrong, 0);
        EXPECT_EQ(VisitHome(Returning), 1);
        PlaySong();
        Publish(first, ++day);
        EXPECT_EQ(VisitHome(Returning), day);
        EXPECT_EQ(SongsPlayed(Returning), 1);
    }
    // The second round now really comes. Its days 0 to 2 give 1 to 3, although day 0 was already
    // seen with the wrong clock. The loop leaves day at 3, so the last check expects 4, the final
    // item of this bonus.
    for (day = 0; day < 3; ++day) {
        Publish(second, day);
        EXPECT_EQ(VisitHome(Returning), day + 1);
    }
    Publish(first, 40);
    VisitHome(Returning);
    Publish(second, day);
    EXPECT_EQ(VisitHome(Returning), day + 1) << "it was forgotten for the round before";
}

TEST_F(CycleTest, ADayInTheNextRoundCountsUnlessTheClockWasAheadOnIt) {
    const DateTime first(2026, 2, 23), second = first.AddDays(49);
    struct {
        int firstDay, lastDay; // in the first round, before and after a day in the second
        // A return to day 10 or 12 after day 10 shows that the clock was ahead in between, so the
        // day in the second round is dropped and the next one gives 1. A return to day 12 after
        // day 40 is itself a step back, so the day in the second round stands and the next one
        // gives 2.
        int days;              // that count on the second day there
    } const cases[] = {{10, 10, 1}, {10, 12, 1}, {40, 12, 2}};
    for (const auto& [firstDay, lastDay, days] : cases) {
        SCOPED_TRACE(Format("{0}, {1}", firstDay, lastDay));
        Publish(first, firstDay);
        CreateUser();
        GetUser();
        Publish(second, 0);
        VisitHome(Returning);
        Publish(first, lastDay);
        // A plain request is enough to make the player present on this date; the bonus itself is
        // read in the second round.
        GetUser();
        Publish(second, 1);
        EXPECT_EQ(VisitHome(Returning), days);
    }
}

TEST_F(CycleTest, ABonusWhoseAnswerWasLostIsAnnouncedWhenTheGameAsksAgain) {
    Publish(DateTime(2026, 2, 23), 2);
    CreateUser();
    // Both visits use the same token, so the second stands for the first one asked again. It must
    // list the bonus once more with the same number.
    client->fixedToken = "lost";
    EXPECT_EQ(VisitHome(Lasting), 1);
    EXPECT_EQ(VisitHome(Lasting), 1);
}

} // namespace
