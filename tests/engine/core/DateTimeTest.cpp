/*
 * Tests dates and durations that count in ticks of 100 ns: calendar, month arithmetic, limits,
 * text, time zone and the settable clock. Most cases are written as text and read with Parse, so
 * parsing is involved nearly everywhere and a fault there shows in many tests. Dates that leave
 * the range stop at its ends instead of wrapping around.
 */
#include "engine/core/DateTime.h"

#include "engine/core/Error.h"
#include "engine/core/Format.h"
#include "engine/core/Time.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// Eight bytes that can be copied as they are: a date may hold nothing besides its count.
static_assert(std::is_trivially_copyable_v<DateTime> && sizeof(DateTime) == sizeof(int64_t));

// For texts that are known to parse; bad ones are tested with Parse itself.
DateTime At(std::string_view text) { return DateTime::Parse(text).value(); }

TEST(DateTimeTest, KnowsTheCalendar) {
    struct {
        const char* date;
        // Days since 1970-01-01, negative before it.
        int64_t unixDay;
        DayOfWeek dayOfWeek;
    } cases[] = {
        {"0001-01-01", -719162, DayOfWeek::Monday},  {"1899-12-31", -25568, DayOfWeek::Sunday},
        {"1900-03-01", -25508, DayOfWeek::Thursday}, {"1970-01-01", 0, DayOfWeek::Thursday},
        {"2000-02-29", 11016, DayOfWeek::Tuesday},   {"2024-02-29", 19782, DayOfWeek::Thursday},
        {"2024-12-31", 20088, DayOfWeek::Tuesday},   {"2100-03-01", 47541, DayOfWeek::Monday},
        {"9999-12-31", 2932896, DayOfWeek::Friday},
    };
    for (auto& [date, unixDay, dayOfWeek] : cases) {
        // One tick before the next midnight, the moment at which a rounding error would slip into
        // the wrong day.
        DateTime lastMoment = DateTime::FromUnixSeconds((unixDay + 1) * 86400) - TimeSpan(1);
        // The day after the last one cannot be expressed and becomes Max, from which one tick too
        // many would be taken.
        if (unixDay == 2932896)
            lastMoment = DateTime::Max();
        EXPECT_EQ(ToString(lastMoment, "yyyy-MM-dd HH:mm:ss.fffffff"), date + std::string(" 23:59:59.9999999"));
        EXPECT_EQ(lastMoment.Date(), At(date));
        EXPECT_EQ(At(date).UnixSeconds(), unixDay * 86400);
        EXPECT_EQ(lastMoment.DayOfWeek(), dayOfWeek) << date;
    }
    EXPECT_EQ(At("9999-12-31").UnixMilliseconds() + 1, DateTime(9999, 12, 31, 0, 0, 0, 1).UnixMilliseconds());
    // Rounds down, not towards zero, which would give 0.
    EXPECT_EQ(DateTime::FromUnixMilliseconds(-1).UnixSeconds(), -1);
    EXPECT_THROW(DateTime(2023, 2, 29), Error);
    EXPECT_THROW(DateTime(2023, 2, 28, 24), Error);
}

// A day that the target month lacks becomes its last day: January 31 plus one month is February 29
// in 2024 and February 28 in 2023.
TEST(DateTimeTest, AddsMonthsWithinTheMonth) {
    struct {
        const char* from;
        int months;
        const char* to;
    } cases[] = {
        {"2024/01/31 12:30", 1, "2024/02/29 12:30"},
        {"2023/01/31", 1, "2023/02/28"},
        {"2023/12/31", 2, "2024/02/29"},
        {"2024/03/31", -1, "2024/02/29"},
        {"2024/01/15", -1, "2023/12/15"},
        {"2024/02/29", 12, "2025/02/28"},
        {"2024/02/29", 48, "2028/02/29"},
    };
    for (auto& [from, months, to] : cases)
        EXPECT_EQ(At(from).AddMonths(months), At(to)) << from;
    EXPECT_EQ(At("2024/02/29").AddYears(-1), At("2023/02/28"));
}

// Open ends are stored as the last date there is; a player who extends them must not arrive in the past.
TEST(DateTimeTest, SaturatesAtBothEnds) {
    EXPECT_EQ(DateTime::Max().AddDays(1), DateTime::Max());
    EXPECT_EQ(DateTime::Max().AddMonths(1), DateTime::Max());
    EXPECT_EQ(DateTime::Max() + TimeSpan(INT64_MAX), DateTime::Max());
    // DateTime() is the lower end. The huge number of years must not overflow on its way to months
    // or days.
    EXPECT_EQ(DateTime().AddYears(INT_MIN), DateTime());
    EXPECT_EQ(DateTime().AddHours(-9), DateTime());
    EXPECT_EQ(DateTime::FromUnixSeconds(INT64_MAX), DateTime::Max());
    EXPECT_EQ(DateTime::FromUnixMilliseconds(INT64_MIN), DateTime());
    EXPECT_EQ(TimeSpan::FromDays(1e300) + TimeSpan(1), TimeSpan(INT64_MAX));
    // INT64_MIN has no positive counterpart, so a plain negation would overflow.
    EXPECT_EQ(-TimeSpan(INT64_MIN), TimeSpan(INT64_MAX));
}

TEST(DateTimeTest, ReadsWhatItWrites) {
    // 1234567 ticks are 0.1234567 s, which uses all seven decimals that the text has to keep.
    DateTime time = DateTime(2026, 2, 1, 8, 5, 30) + TimeSpan(1234567);
    EXPECT_EQ(At(ToString(time, "o")), time);
    EXPECT_EQ(At("2026/2/1 8:05"), DateTime(2026, 2, 1, 8, 5));
    EXPECT_EQ(At("2026-02-01T08:05:30.5Z"), DateTime(2026, 2, 1, 8, 5, 30, 500));
    // Parse takes the whole text or nothing: blanks at the end, an hour without minutes and a
    // point without digits are refused, as are days that do not exist.
    for (const char* text : {"", "2026", "20260201", "2026-02-30", "2026-02-01 ", "2026-02-01 24:00", "2026-02-01 08",
                             "2026-02-01x", "-2026-02-01", "2026-02-01 08:05:30."})
        EXPECT_FALSE(DateTime::Parse(text)) << text;
}

TEST(DateTimeTest, SplitsDurations) {
    // Two days because of the leap day between them.
    TimeSpan span = At("2024/03/01 01:02:03") - At("2024/02/28");
    EXPECT_EQ(span.Days(), 2);
    EXPECT_EQ(span.Hours(), 1);
    EXPECT_EQ(span.Minutes(), 2);
    EXPECT_EQ(span.Seconds(), 3);
    EXPECT_DOUBLE_EQ((-span).TotalHours(), -49.0341666666666667);
    // Parts of a negative span are cut towards zero: -2 days and a bit, not -3.
    EXPECT_EQ((-span).Days(), -2);
}

TEST(DateTimeTest, KnowsTheDevicesTimeZone) {
    // Copied into a string, because setenv may make the pointer from getenv invalid.
    std::string before = getenv("TZ") ? getenv("TZ") : "";
    // In TZ the sign is reversed: -9 means nine hours ahead of UTC, so 20:00 becomes 05:00 on the
    // next day.
    setenv("TZ", "JST-9", 1);
    tzset();
    EXPECT_EQ(At("2024/02/28 20:00").ToDeviceTime(), At("2024/02/29 05:00"));
    before.empty() ? unsetenv("TZ") : setenv("TZ", before.c_str(), 1);
    // The C library takes in the changed variable with tzset, so it is called after putting it
    // back as well.
    tzset();
}

TEST(DateTimeTest, TheTestClockAdvancesWithTheFrames) {
    DateTime start(2026, 2, 1);
    DateTime::SetUtcNow(start);
    Time::Advance(0.5);
    // Compared exactly, so no real time may slip in between.
    EXPECT_EQ(DateTime::UtcNow(), start.AddSeconds(0.5));
}

} // namespace
