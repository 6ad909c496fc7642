/*
 * Checks small rules on their limits: tutorial phases, date helpers and weighted drawing. Inputs
 * are fixed dates, phase numbers and a seeded generator, so runs repeat exactly.
 */
#include "engine/core/Error.h"
#include "engine/core/Format.h"
#include "shared/DateTimeExtensions.h"
#include "shared/WeightRandomTable.h"
#include "shared/player/TutorialPhaseExtensions.h"

#include <gtest/gtest.h>

using namespace Shared;

namespace {

TEST(TutorialPhaseTest, KnowsWhereItsPartsEnd) {
    struct Case {
        int phase;
        bool isVersion1, isVersion2, isMainEnded;
    };
    // The cases are pairs around each limit. Phase 0 belongs to neither version and counts as
    // ended. The main part is over from 1080 to 3009, open again from 3010, where version 2
    // begins, and over from 3060.
    for (Case test : {Case{0, false, false, true},
                      {1010, true, false, false},
                      {1079, true, false, false},
                      {1080, true, false, true},
                      {3009, true, false, true},
                      {3010, false, true, false},
                      {3059, false, true, false},
                      {3060, false, true, true}}) {
        SCOPED_TRACE(test.phase);
        auto phase = TutorialPhase(test.phase);
        EXPECT_EQ(IsTutorialVersion1(phase), test.isVersion1);
        EXPECT_EQ(IsTutorialVersion2(phase), test.isVersion2);
        EXPECT_EQ(IsMainTutorialEnded(phase), test.isMainEnded);
    }
}

TEST(TutorialPhaseTest, GoesOnlyForwardOrToItsEnd) {
    using enum TutorialPhase;
    EXPECT_EQ(Update(FinishLive, FinishGacha), FinishGacha);
    EXPECT_EQ(Update(FinishGacha, FinishLive), FinishGacha);
    // None is the end of the tutorial: it can follow a later phase, and nothing leads out of it.
    EXPECT_EQ(Update(FinishGacha, None), None);
    EXPECT_EQ(Update(None, FinishGacha), None);
    // The detail 7 sits in the low digits below the action's part. The sum does not fit in 32
    // bits.
    EXPECT_EQ(TutorialActionLogId(TutorialActionType::PlayUnitSurveyV2, 7), 13'000'000'007);
}

TEST(DateTimeExtensionsTest, RoundsToTheNearestSecond) {
    const DateTime time(2026, 12, 31, 23, 59, 59);
    EXPECT_EQ(RoundMillisecond(time.AddMilliseconds(499)), time);
    // Rounding up has to carry through minute, hour, day and year.
    EXPECT_EQ(RoundMillisecond(time.AddMilliseconds(500)), DateTime(2027, 1, 1));
}

TEST(DateTimeExtensionsTest, TheNightEndsAtSix) {
    EXPECT_TRUE(IsMidnight(DateTime(2026, 1, 1)));
    EXPECT_TRUE(IsMidnight(DateTime(2026, 1, 1, 5, 59, 59)));
    EXPECT_FALSE(IsMidnight(DateTime(2026, 1, 1, 6)));
}

TEST(DateTimeExtensionsTest, FindsADayThatComesBackEveryYear) {
    struct Case {
        DateTime date;
        int days, month, day;
        bool isNear;
    };
    // Noon on May 1 plus 7 days is noon on May 8, so May 8 is near and May 9 is not. Today counts
    // although its midnight has passed, while yesterday next returns in a year. December reaches
    // into January, and February 29 has to be found by February 28 in 2027, which has no leap day.
    for (Case test : {Case{{2026, 5, 1, 12}, 7, 5, 8, true},
                      {{2026, 5, 1, 12}, 7, 5, 9, false},
                      {{2026, 5, 1, 12}, 7, 5, 1, true},
                      {{2026, 5, 1, 12}, 7, 4, 30, false},
                      {{2026, 12, 30}, 7, 1, 2, true},
                      {{2027, 2, 25}, 3, 2, 29, true}}) {
        SCOPED_TRACE(Format("{0:yyyy/MM/dd} {1}/{2}", test.date, test.month, test.day));
        EXPECT_EQ(IsNearFuture(test.date, TimeSpan::FromDays(test.days), test.month, test.day), test.isNear);
    }
}

TEST(WeightRandomTableTest, DrawsByWeight) {
    Random random(1);
    WeightRandomTable table(std::vector{'a', 'b', 'c'}, {1, 0, 3});
    int counts[3] = {};
    for (int i = 0; i < 4000; ++i)
        ++counts[table.Get(random) - 'a'];
    EXPECT_EQ(counts[1], 0);
    // Three of four parts of the weight give about 3000 of 4000 draws; the spread is near 27, so
    // 100 is a wide margin.
    EXPECT_NEAR(counts[2], 3000, 100);
    // Without any weight there is nothing to draw, which has to be an error instead of an
    // arbitrary item.
    EXPECT_THROW(WeightRandomTable(std::vector{'a'}, {0}).Get(random), Error);
    EXPECT_THROW(WeightRandomTable(std::vector<char>(), {}).Get(random), Error);
}

} // namespace
