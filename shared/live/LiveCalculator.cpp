/*
 * Turns note counts, judgements and deck power into scores, ranks and ratings. A chart's level and
 * the note count give a base score per note, which combo, judgement and multipliers then scale.
 * The target score is the same sum for a fixed deck power, and score ranks and the gauge are
 * measured against it. The technical score ignores the deck and depends on judgements alone.
 * Nothing here keeps state, so the functions can be called in any order.
 */
#include "shared/live/LiveCalculator.h"

#include "engine/core/Math.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Shared::LiveCalculator {
namespace {

/// The combos from which notes score more, and the factors that apply.
constexpr std::array<int, 12> ComboSteps = {0, 21, 51, 101, 151, 201, 251, 301, 401, 501, 601, 701};
// Parallel to `ComboSteps`: combo 50 still gets 1.01, combo 51 gets 1.02.
constexpr std::array<float, 12> ComboRates = {1.00f, 1.01f, 1.02f, 1.03f, 1.04f, 1.05f,
                                              1.06f, 1.07f, 1.08f, 1.09f, 1.10f, 1.11f};

// Indexed by `Evaluation` up to `Miss`. `JustPerfect` and `Perfect` score alike here and differ
// only in the technical score.
constexpr std::array<float, 6> EvaluationRates = {1.0f, 1.0f, 0.9f, 0.8f, 0.0f, 0.0f};

// Also indexed by `Evaluation`. The sum is divided by the note count, so a play of nothing but
// `Perfect` yields 1,000,000.
constexpr std::array<int64_t, 6> TechnicalWeights = {1'005'000, 1'000'000, 700'000, 100'000, 0, 0};
/// The factor of the technical score when changes of the scroll speed are turned off.
constexpr float DisabledSoflanRate = 0.952381f;
// One border for each `ScoreRank`, in ascending order as `LastReached` needs.
constexpr std::array<int, 6> TechnicalBorders = {0, 900'000, 950'000, 975'000, 990'000, 1'000'000};

/// The percentage of the notes that must be hit in a row for each `ComboRank`.
constexpr std::array<int, 6> ComboRankPercents = {0, 20, 40, 60, 80, 100};

/// The index of the last threshold that the value reaches; 0 if it reaches none.
template <class T, size_t Count> size_t LastReached(const std::array<T, Count>& borders, T value) {
    // Finds the first border above the value; the one before it is the last reached, so a value
    // equal to a border counts as reaching it.
    auto next = std::ranges::upper_bound(borders, value);
    return next == borders.begin() ? 0 : size_t(next - borders.begin()) - 1;
}

// Adding 99 rounds up: 20 percent of 7 notes is (140 + 99) / 100 = 2.
int ComboForRank(int noteCount, ComboRank rank) { return (noteCount * ComboRankPercents.at(size_t(rank)) + 99) / 100; }

// The last digit of a chart's id tells the charts of a song apart: charts 1231 and 1234 both
// belong to song 123.
int MusicOf(int chartId) { return chartId / 10; }

} // namespace

int GetTotalNoteCount(std::span<const PlayedChart> charts, bool isSimpleMode) {
    return std::accumulate(charts.begin(), charts.end(), 0,
                           [&](int sum, auto& chart) { return sum + chart.NoteCount(isSimpleMode); });
}

float GetBaseScore(int deckPower, std::span<const PlayedChart> charts, int noteCount) {
    if (charts.empty() || noteCount < 1)
        return 0;
    float levels = 0;
    for (auto& chart : charts)
        levels += chart.Level;
    // An average level of 5 is neutral and each level above adds one percent. Level 25, power
    // 150,000 and 1000 notes give 1.2 * 150,000 * 3 / 1000 = 540.
    return ((levels / float(charts.size()) - 5) * 0.01f + 1) * float(deckPower) * 3 / float(noteCount);
}

int GetSingleTapScore(float baseScore, int combo, Evaluation evaluation, float multiplier, float comboBuff,
                      float comboBonusMultiplier) {
    // `None` has no entry in `EvaluationRates` and must not reach the lookup.
    if (evaluation < Evaluation::JustPerfect || evaluation > Evaluation::Miss)
        return 0;
    float comboRate = ComboRates[LastReached(ComboSteps, combo)];
    // The buff scales only the part of the combo rate above 1: combo 100 with a buff of 2 and no
    // bonus gives 0.02 * 2 + 1 = 1.04.
    return Truncate(((comboRate + comboBonusMultiplier - 1) * comboBuff + 1) * baseScore *
                    EvaluationRates[size_t(evaluation)] * multiplier);
}

int GetSingleSimpleCorrection(float baseScore, int manualNoteCount, int simpleNoteCount) {
    int leftOut = manualNoteCount - simpleNoteCount;
    if (leftOut < 1 || simpleNoteCount < 1)
        return 0;
    // Spreads 85 percent of the omitted notes' base score over the remaining ones. With 500 manual
    // notes, 300 simple notes and a base score of 600, each gets 200 * 600 * 0.85 / 300 = 340.
    return Truncate(float(leftOut) * baseScore * 0.85f / float(simpleNoteCount));
}

int GetDeckTheoryScore(std::span<const PlayedChart> charts, int deckPower, bool isSimpleMode, float multiplier,
                       float comboBonus) {
    int noteCount = GetTotalNoteCount(charts, isSimpleMode);
    float baseScore = GetBaseScore(deckPower, charts, noteCount);
    int score = 0;
    // Each note becomes a whole number before it is added, so multiplying the base score by the
    // note count would not give the same sum.
    for (int combo = 1; combo <= noteCount; ++combo)
        score += GetSingleTapScore(baseScore, combo, Evaluation::Perfect, multiplier, 1, comboBonus);
    return score;
}

int GetTargetScore(std::span<const PlayedChart> charts) {
    // Manual notes count here even when the play is in simple mode.
    return GetDeckTheoryScore(charts, TargetDeckPower, false, 1, 0);
}

int CalculateMultiLiveTargetScore(float roomMultiplier, std::span<const std::vector<PlayedChart>> usersCharts) {
    int sum = 0;
    for (auto& charts : usersCharts)
        sum += GetTargetScore(charts);
    return Truncate(float(sum) * roomMultiplier / 1000) * 1000;
}

ScoreRank GetScoreRank(int score, int targetScore) {
    if (targetScore < 1)
        return ScoreRank::D;
    size_t rank = ScoreRankMultipliers.size() - 1;
    // Goes down from the highest rank. For a target of 1,000,000, a score of 750,000 fails 1.3 and
    // 1.0 and stops at 0.7, which is `A`.
    while (rank > 0 && score < Truncate(ScoreRankMultipliers[rank] * float(targetScore)))
        --rank;
    return ScoreRank(rank);
}

float GetGaugeValue(int score, int targetScore) {
    return targetScore < 1 ? 0 : std::min(1.0f, float(score) * GaugeMultiplier / float(targetScore));
}

int CalculateTechnicalScore(const EvaluationCounts& evaluationCounts, int noteCount, bool disableSoflan) {
    if (noteCount < 1)
        return 0;
    // Needs 64 bits: 3000 notes at 1,005,000 already exceed an `int`.
    int64_t sum =
        std::inner_product(evaluationCounts.begin(), evaluationCounts.end(), TechnicalWeights.begin(), int64_t());
    // With the reduced factor even a play of nothing but `JustPerfect` gets about 957,142, which
    // is rank `B`.
    return disableSoflan ? Truncate(float(sum) * DisabledSoflanRate / float(noteCount)) : int(sum / noteCount);
}

ScoreRank GetTechnicalScoreRank(int score) { return ScoreRank(LastReached(TechnicalBorders, score)); }

ClearRank CalculateClearRank(int hp, int maxCombo, int totalNoteCount, const EvaluationCounts& evaluationCounts,
                             bool isAssisted) {
    if (hp < 1)
        return ClearRank::NotClear;
    // Without the second test, a combo of 0 in a chart of 0 notes would pass as a full combo.
    if (maxCombo < totalNoteCount || totalNoteCount < 1)
        return ClearRank::Normal;
    if (isAssisted)
        return ClearRank::AssistFullCombo;
    // Bad and missed notes are not looked at, since a full combo is taken to have none. The worst
    // judgement decides, so `Good` is tested before `Great`.
    if (evaluationCounts[size_t(Evaluation::Good)])
        return ClearRank::FullCombo;
    return evaluationCounts[size_t(Evaluation::Great)] ? ClearRank::GreatFullCombo : ClearRank::PerfectFullCombo;
}

ComboRank GetComboRank(int combo, std::span<const PlayedChart> charts, bool isSimpleMode) {
    int noteCount = GetTotalNoteCount(charts, isSimpleMode);
    // With 0 notes each rank would need a combo of 0, and the loop below would give `SS`.
    if (noteCount < 1)
        return ComboRank::D;
    auto rank = ComboRank::SS;
    while (rank > ComboRank::D && combo < ComboForRank(noteCount, rank))
        rank = ComboRank(int(rank) - 1);
    return rank;
}

int GetFloatingComboCount(const PlayedChart& chart, ComboRank comboRank, bool isSimpleMode) {
    return ComboForRank(chart.NoteCount(isSimpleMode), comboRank);
}

int CalcNewChartHighScoreRating(int score) { return int(std::ceil(float(score) / 3000)); }

OrderedMap<int, ChartRatings> CalcMusicHighScoreRatingsFromRatings(const OrderedMap<int, ChartRatings>& seasons,
                                                                   int sampleCount) {
    struct Entry {
        int seasonId, chartId, rating;
    };
    std::vector<Entry> best;
    for (auto& [seasonId, ratings] : seasons) {
        OrderedMap<int, Entry> bySong;
        for (auto& [chartId, rating] : ratings) {
            auto song = bySong.find(MusicOf(chartId));
            // On a tie the chart that comes first stays.
            if (song == bySong.end() || song->second.rating < rating)
                bySong[MusicOf(chartId)] = {seasonId, chartId, rating};
        }
        for (auto& [musicId, entry] : bySong)
            best.push_back(entry);
    }
    // Stable, so equal ratings stay in the order of seasons and songs when the list is cut.
    std::ranges::stable_sort(best, std::greater(), &Entry::rating);
    best.resize(std::min(best.size(), size_t(std::max(sampleCount, 0))));

    OrderedMap<int, ChartRatings> kept;
    // A season of which nothing was kept has no entry in the result.
    for (auto& [seasonId, chartId, rating] : best)
        kept[seasonId][chartId] = rating;
    return kept;
}

} // namespace Shared::LiveCalculator
