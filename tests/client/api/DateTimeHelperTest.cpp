/*
 * Checks the texts, game days and countdowns that are computed from the server's time. The fixture
 * sets the device clock to 2020 and the server's time to a Monday in 2026, so the expected values
 * cannot come from the device clock. Both times are shared by the whole process, so each test has
 * to put them back. The timer test has no server time of its own and moves forward by running
 * frames.
 */
#include "client/api/DateTimeHelper.h"

#include "shared/masters/CommonValueMaster.h"
#include "tests/shared/TableTest.h"

using namespace Zav;

namespace {

/// Tests that follow find the right time again.
struct DeviceClock {
    const DateTime before = DateTime::UtcNow();
    ~DeviceClock() { DateTime::SetUtcNow(before); }
};

class DateTimeHelperTest : public TableTest {
  protected:
    DateTimeHelperTest() {
        DateTime::SetUtcNow(DateTime(2020, 1, 1)); // the device is wrong
        DateTimeHelper::SetServerTime(Now);
    }
    // This body runs before the members are destroyed: the server's time is set equal to the
    // device's while both are still wrong, and `clock` then restores the device.
    ~DateTimeHelperTest() override { DateTimeHelper::SetServerTime(DateTime::UtcNow()); }

    // Members are initialized before the constructor's body, so this saves the time before the
    // body changes it.
    const DeviceClock clock;
    const DateTime Now{2026, 3, 2, 7, 30}; // a Monday
};

TEST_F(DateTimeHelperTest, SaysHowMuchTimeIsLeftAndHasPassed) {
    struct Case {
        double hours;
        std::string_view left;
        bool isWorthSaying;
        std::string_view ago;
    };
    // Units are cut off, not rounded: 1.999 hours give 1 and 364.9 days give 364. An end stays
    // worth saying for a while, at 23 hours but not at 25, and 365 days count as no end.
    const Case cases[] = {
        {-25, "End", false, "1 d ago"},
        {-23, "End", true, "23 h ago"},
        {-0.5, "End", true, "30 min ago"},
        {0, "Less than 1 minute left", true, "Just now"},
        {0.999 / 60, "Less than 1 minute left", true, "Just now"},
        {1.999, "1 hours left", true, "Just now"},
        {24 * 364.9, "364 days left", true, "Just now"},
        {24 * 365, "None", false, "Just now"},
    };
    for (const Case& c : cases) {
        const DateTime date = Now.AddHours(c.hours);
        EXPECT_EQ(DateTimeHelper::GetRemainString(date), c.left) << c.hours;
        EXPECT_EQ(DateTimeHelper::NeedsRemainString(date), c.isWorthSaying) << c.hours;
        EXPECT_EQ(DateTimeHelper::GetLastLoginString(date), c.ago) << c.hours;
    }
}

TEST_F(DateTimeHelperTest, ADayOfTheGameBeginsInTheMorning) {
    // With days that begin at 8, 7:30 on March 2 still belongs to March 1; half an hour later the
    // date changes.
    Fill<CommonValueMaster>(R"([{"Type": "GameLogicHours", "Value": 8}])");
    EXPECT_EQ(DateTimeHelper::GetNowStringJP("yyyyMMdd"), "20260301");
    DateTimeHelper::SetServerTime(Now.AddMinutes(30));
    EXPECT_EQ(DateTimeHelper::GetNowStringJP("yyyyMMdd ddd"), "20260302 月");

    const std::pair<DateTime, bool> days[] = {{{2025, 4, 1, 7, 59, 59}, false},
                                              {{2025, 4, 1, 8}, true},
                                              {{2025, 4, 2, 7, 59, 59}, true},
                                              {{2025, 4, 2, 8}, false}};
    for (auto [now, isFool] : days) {
        DateTimeHelper::SetServerTime(now);
        EXPECT_EQ(DateTimeHelper::IsAprilFool2025(), isFool) << ToString(now);
        EXPECT_FALSE(DateTimeHelper::IsAprilFool2024());
    }
}

TEST_F(DateTimeHelperTest, NamesDaysOfTheWeek) {
    EXPECT_EQ(DateTimeHelper::GetDayOfWeekText(Now.DayOfWeek()), "Monday");
    // Monday is the lowest bit, so Saturday is 1 << 5 and Sunday 1 << 6.
    EXPECT_EQ(DateTimeHelper::ConvertDayOfWeekToBits(DayOfWeek::Monday), 1);
    EXPECT_EQ(DateTimeHelper::ConvertDayOfWeekToBits(DayOfWeek::Saturday), 32);
    EXPECT_EQ(DateTimeHelper::ConvertDayOfWeekToBits(DayOfWeek::Sunday), 64);
    EXPECT_EQ(DateTimeHelper::GetResetItemDetailString(DateSelectCategory::None, 3), "");
    EXPECT_EQ(DateTimeHelper::GetResetItemDetailString(DateSelectCategory::Daily, 3), "Resets every 3 days");
    EXPECT_EQ(DateTimeHelper::GetResetItemDetailString(DateSelectCategory::Weekly, 0), "Resets every Sunday");
}

TEST(DateTimeHelperTimerTest, NotifiesTwiceASecondAndAtTheEnd) {
    Application application{{.headless = true}};
    const DeviceClock clock;
    DateTime::SetUtcNow(DateTime(2026, 1, 1));
    std::vector<int> left;
    auto count = [&](TimeSpan span) { left.push_back(int(std::ceil(span.TotalSeconds()))); };
    CancellationSource source;
    auto timer = DateTimeHelper::SetTimerAsync(DateTimeHelper::Now().AddSeconds(1.2), count, source.Token());
    // The limit on frames turns a timer that never ends into a failed expectation instead of a
    // hang.
    for (int i = 0; i < 120 && !timer.IsDone(); ++i)
        application.RunFrame();
    // Notices come with 1.2, 0.7, 0.2 and 0 seconds left, which round up to these.
    EXPECT_THAT(left, testing::ElementsAre(2, 1, 1, 0));

    left.clear();
    auto canceled = DateTimeHelper::SetTimerAsync(DateTimeHelper::Now().AddSeconds(1), count, source.Token());
    source.Cancel();
    application.RunFrame();
    EXPECT_TRUE(canceled.IsDone());
    // The notice at the start came before the cancellation; there is none for the end.
    EXPECT_THAT(left, testing::ElementsAre(1));
}

} // namespace
