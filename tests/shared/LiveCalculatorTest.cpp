/*
 * Checks the arithmetic of scores, ranks and ratings against fixed numbers, calling the functions
 * directly without filling a table. Several tests share one song of 100 notes, 80 in its simple
 * form. The values build on each other: a deck power and a chart give the base score of a note,
 * base scores add up to a target, and a score is ranked by its share of that target. Cases sit on
 * both sides of a limit, so a shifted comparison fails.
 */
#include "shared/live/LiveCalculator.h"

#include <gmock/gmock.h>

using namespace Shared;
using namespace Shared::LiveCalculator;

namespace {

const std::vector<PlayedChart> song = {{15, 100, 80}};
/// What a chart is when its numbers are unknown.
const std::vector<PlayedChart> unknown = {{}};

TEST(LiveCalculatorTest, ScoresANote) {
    struct Case {
        int combo;
        Evaluation evaluation;
        float multiplier, comboBuff, comboBonus;
        int score;
    } cases[] = {
        {0, Evaluation::JustPerfect, 1, 1, 0, 1000}, {20, Evaluation::Perfect, 1, 1, 0, 1000},
        {21, Evaluation::Perfect, 1, 1, 0, 1010},    {700, Evaluation::Perfect, 1, 1, 0, 1100},
        {5000, Evaluation::Perfect, 1, 1, 0, 1110},  {21, Evaluation::Great, 2, 1, 0, 1818},
        {0, Evaluation::Good, 1, 1, 0, 800},         {100, Evaluation::Bad, 5, 1, 0, 0},
        {100, Evaluation::Miss, 5, 1, 0, 0},         {100, Evaluation::None, 5, 1, 0, 0},
        {0, Evaluation::Perfect, 1, 1, 0.25f, 1250}, {401, Evaluation::Perfect, 1, 2, 0, 1160},
    };
    // Great takes 10 % off: 1000 * 1.01 for the combo * 0.9 * multiplier 2 is 1818. The tolerance
    // of 1 leaves room for float rounding.
    for (auto& [combo, evaluation, multiplier, comboBuff, comboBonus, score] : cases)
        EXPECT_NEAR(GetSingleTapScore(1000, combo, evaluation, multiplier, comboBuff, comboBonus), score, 1)
            << combo << " " << ToText(evaluation);
}

TEST(LiveCalculatorTest, SetsTheTargetByWhatADeckCanReach) {
    float baseScore = GetBaseScore(TargetDeckPower, song, 100);
    EXPECT_FLOAT_EQ(baseScore, 4950);
    // The combo bonus grows along the song: 20 notes at the base, 30 at 1 % more, 50 at 2 % more.
    // Each note is cut to an integer before summing, so 4999.5 counts as 4999 and the total is
    // 501,420.
    EXPECT_EQ(GetTargetScore(song), 20 * 4950 + 30 * 4999 + 50 * 5049);
    // The missing notes are worth 20 * 4950 * 0.85 = 84,150; spread over the 80 that remain, that
    // is 1051.875 each, cut to 1051.
    EXPECT_EQ(GetSingleSimpleCorrection(baseScore, 100, 80), 1051); // 20 notes less, at 85 %
    EXPECT_EQ(GetSingleSimpleCorrection(baseScore, 80, 80), 0);

    // The unknown chart adds nothing. Twice 501,420 times 1.1 is about 1,103,124, and the expected
    // target drops the last 124.
    std::vector<std::vector<PlayedChart>> room = {song, song, unknown};
    EXPECT_EQ(CalculateMultiLiveTargetScore(1.1f, room), 1'103'000);
}

TEST(LiveCalculatorTest, RanksAScore) {
    std::pair<int, ScoreRank> scores[] = {{0, ScoreRank::D},       {9'999, ScoreRank::D},   {10'000, ScoreRank::C},
                                          {69'999, ScoreRank::B},  {70'000, ScoreRank::A},  {100'000, ScoreRank::S},
                                          {129'000, ScoreRank::S}, {130'000, ScoreRank::SS}};
    for (auto& [score, rank] : scores)
        EXPECT_EQ(GetScoreRank(score, 100'000), rank) << score;
    // The gauge is not the plain share of the target: 70 % of it, where rank A begins, fills half.
    // Above the target it stays at 1.
    EXPECT_FLOAT_EQ(GetGaugeValue(70'000, 100'000), 0.5f);
    EXPECT_FLOAT_EQ(GetGaugeValue(150'000, 100'000), 1);

    std::pair<int, ScoreRank> technical[] = {
        {899'999, ScoreRank::D}, {900'000, ScoreRank::C}, {1'005'000, ScoreRank::SS}};
    for (auto& [score, rank] : technical)
        EXPECT_EQ(GetTechnicalScoreRank(score), rank) << score;
}

TEST(LiveCalculatorTest, ScoresTechnique) {
    EXPECT_EQ(CalculateTechnicalScore({100, 0, 0, 0, 0, 0}, 100, false), 1'005'000);
    EXPECT_EQ(CalculateTechnicalScore({1, 1, 1, 1, 1, 1}, 6, false), 467'500);
    // 1,000,000 / 1.05 is not a whole number, hence the tolerance.
    EXPECT_NEAR(CalculateTechnicalScore({0, 100, 0, 0, 0, 0}, 100, true), 952'381, 1);
}

TEST(LiveCalculatorTest, RanksCombos) {
    // The checks have an order: no HP beats a full combo, and assistance beats perfect notes.
    // After that the worst note decides, so a single Good lowers the rank to FullCombo.
    struct Case {
        int hp, maxCombo;
        EvaluationCounts counts;
        bool isAssisted;
        ClearRank rank;
    } cases[] = {
        {0, 100, {100}, false, ClearRank::NotClear},
        {1, 99, {99, 0, 0, 0, 0, 1}, false, ClearRank::Normal},
        {1, 100, {100}, true, ClearRank::AssistFullCombo},
        {1, 100, {98, 0, 1, 1}, false, ClearRank::FullCombo},
        {1, 100, {99, 0, 1}, false, ClearRank::GreatFullCombo},
        {1, 100, {50, 50}, false, ClearRank::PerfectFullCombo},
    };
    for (auto& [hp, maxCombo, counts, isAssisted, rank] : cases)
        EXPECT_EQ(CalculateClearRank(hp, maxCombo, 100, counts, isAssisted), rank) << ToText(rank);

    for (auto rank : ValuesOf<ComboRank>()) {
        // Takes the least combo for a rank and feeds it back: that combo must give the rank, and
        // one note less the rank below. This needs ComboRank values that rise by one.
        int combo = GetFloatingComboCount(song[0], rank, true);
        EXPECT_EQ(GetComboRank(combo, song, true), rank);
        if (rank > ComboRank::D)
            EXPECT_EQ(int(GetComboRank(combo - 1, song, true)), int(rank) - 1);
    }
    EXPECT_EQ(GetFloatingComboCount(song[0], ComboRank::SS, false), 100);
}

TEST(LiveCalculatorTest, GivesNothingForAnUnknownChart) {
    for (auto& charts : {unknown, std::vector<PlayedChart>()}) {
        EXPECT_EQ(GetBaseScore(TargetDeckPower, charts, 0), 0);
        EXPECT_EQ(GetTargetScore(charts), 0);
        EXPECT_EQ(GetComboRank(10, charts, false), ComboRank::D);
    }
    EXPECT_EQ(GetSingleSimpleCorrection(100, 10, 0), 0);
    EXPECT_EQ(CalculateTechnicalScore({10}, 0, false), 0);
    EXPECT_EQ(CalculateTechnicalScore({10}, 0, true), 0);
    EXPECT_EQ(GetGaugeValue(10, 0), 0);
    EXPECT_EQ(GetScoreRank(10, 0), ScoreRank::D);
    // A combo of 0 equals the 0 notes of the chart, yet must not pass for a full combo.
    EXPECT_EQ(CalculateClearRank(1, 0, 0, {}, false), ClearRank::Normal);
}

TEST(LiveCalculatorTest, RatesTheBestChartOfEachSong) {
    EXPECT_EQ(CalcNewChartHighScoreRating(3000), 1);
    EXPECT_EQ(CalcNewChartHighScoreRating(3001), 2);

    // Charts 11 and 14 are of one song, as are 21 and 22.
    OrderedMap<int, ChartRatings> seasons = {{1, {{11, 50}, {14, 70}, {21, 60}, {22, 60}}}, {2, {{14, 65}}}, {3, {}}};
    // The limit of 2 counts over all seasons together: 70 and 65 beat the 60 of the second song.
    // Chart 14 counts once in each season, and the empty season 3 gets no entry.
    OrderedMap<int, ChartRatings> best = {{1, {{14, 70}}}, {2, {{14, 65}}}};
    EXPECT_EQ(CalcMusicHighScoreRatingsFromRatings(seasons, 2), best);
    // With room for more, the second song joins; its charts tie at 60 and the first one, 21, is
    // kept.
    best[1][21] = 60;
    EXPECT_EQ(CalcMusicHighScoreRatingsFromRatings(seasons, 10), best);
}

} // namespace
