#include "shared/GameDay.h"

#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/EpisodeMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/QuestMapMaster.h"
#include "tests/shared/TableTest.h"

using namespace Shared;

namespace {

DateTime At(std::string_view text) { return *DateTime::Parse(text); }

/// Days of the game begin at eight o'clock.
class GameDayTest : public TableTest {
  protected:
    GameDayTest() { Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 8}])"); }
};

TEST_F(GameDayTest, ResetPeriodsAreCountedInGameDays) {
    struct Case {
        DateSelectCategory type;
        int value;
        const char *time, *start, *next;
    };
    const DateTime first = At("2026-01-05 12:00"); // a Monday
    for (auto& [type, value, time, start, next] : std::initializer_list<Case>{
             {DateSelectCategory::Daily, 1, "2026-01-07 07:59", "2026-01-06 08:00", "2026-01-07 08:00"},
             {DateSelectCategory::Daily, 1, "2026-01-07 08:00", "2026-01-07 08:00", "2026-01-08 08:00"},
             {DateSelectCategory::Daily, 3, "2026-01-10 09:00", "2026-01-08 08:00", "2026-01-11 08:00"},
             {DateSelectCategory::Daily, 3, "2026-01-04 09:00", "2026-01-02 08:00", "2026-01-05 08:00"},
             {DateSelectCategory::Weekly, 1, "2026-01-12 07:00", "2026-01-05 08:00", "2026-01-12 08:00"},
             {DateSelectCategory::Weekly, 0, "2026-01-12 07:00", "2026-01-11 08:00", "2026-01-18 08:00"},
             {DateSelectCategory::Monthly, 1, "2026-02-01 07:00", "2026-01-01 08:00", "2026-02-01 08:00"},
             {DateSelectCategory::Monthly, 31, "2026-03-05 12:00", "2026-02-28 08:00", "2026-03-31 08:00"},
             {DateSelectCategory::Monthly, 31, "2026-04-30 12:00", "2026-04-30 08:00", "2026-05-31 08:00"},
             {DateSelectCategory::Monthly, 15, "2026-12-20 12:00", "2026-12-15 08:00", "2027-01-15 08:00"}}) {
        const ResetPeriod period = GetResetPeriod(type, value, first, At(time));
        EXPECT_EQ(period.Start, At(start)) << ToText(type) << value << " " << time;
        EXPECT_EQ(period.Next, At(next)) << ToText(type) << value << " " << time;
    }
}

TEST_F(GameDayTest, MissionsCountWithinTheirTerm) {
    MissionGroupMaster group;
    group.StartDate = At("2026-01-07 12:00");
    group.EndDate = At("2026-01-20 12:00");
    auto isPeriod = [&](DateSelectCategory type, const char* time, const char* start, const char* end) {
        group.ResetType = type;
        EXPECT_EQ(group.GetMissionOpenPeriod(At(time)), std::pair(At(start), At(end))) << time;
    };
    isPeriod(DateSelectCategory::None, "2026-01-10", "2026-01-07 12:00", "2026-01-20 12:00");
    isPeriod(DateSelectCategory::Daily, "2026-01-10 09:00", "2026-01-10 08:00", "2026-01-11 07:59:59");
    isPeriod(DateSelectCategory::Daily, "2026-01-07 13:00", "2026-01-07 12:00", "2026-01-08 07:59:59");
    isPeriod(DateSelectCategory::Weekly, "2026-01-19 13:00", "2026-01-18 08:00", "2026-01-20 12:00");
}

TEST_F(GameDayTest, ToursOpenMoreLivesEachDay) {
    QuestMapMaster map;
    map.MaxPlayableCount = 3;
    map.StartDate = At("2026-01-05 12:00");
    EXPECT_EQ(map.GetPlayableOrder(At("2026-01-05 13:00")), 3);
    EXPECT_EQ(map.GetPlayableOrder(At("2026-01-06 07:00")), 3);
    EXPECT_EQ(map.GetPlayableOrder(At("2026-01-07 09:00")), 9);
    map.ResetType = DateSelectCategory::Weekly;
    EXPECT_EQ(map.GetPlayableOrder(At("2026-01-12 09:00")), 6); // Monday after the Sunday on which it began anew
    EXPECT_EQ(map.GetNextResetDate(At("2026-01-12 09:00")), At("2026-01-18 08:00"));
}

TEST_F(GameDayTest, StoriesOnTheMapHaveSeasons) {
    struct Case {
        const char *start, *end, *now;
        bool isValid;
    };
    for (auto& [start, end, now, isValid] : std::initializer_list<Case>{
             {"2020-02-10", "2020-02-29", "2026-02-28 23:59", true}, // a day that this year does not have
             {"2020-02-10", "2020-02-29", "2026-03-01", false},
             {"2020-12-20", "2020-01-05", "2026-01-05 23:00", true},
             {"2020-12-20", "2020-01-05", "2026-12-31", true},
             {"2020-12-20", "2020-01-05", "2026-01-06", false}}) {
        EpisodeMaster episode;
        episode.PopStartDate = At(start);
        episode.PopEndDate = At(end);
        EXPECT_EQ(episode.IsPopTermValidMapEpisode(At(now)), isValid) << start << " " << now;
    }
    EXPECT_TRUE(EpisodeMaster().IsPopTermValidMapEpisode(At("2026-07-01")));
}

} // namespace
