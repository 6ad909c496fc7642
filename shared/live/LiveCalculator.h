#pragma once
#include "engine/core/OrderedMap.h"
#include "shared/live/Enums.h"

#include <array>
#include <span>

namespace Shared {

/// The properties of a chart, or of the played section of it, that the rules below need.
struct PlayedChart {
    float Level = 0;
    int ManualNoteCount = 0;
    int SimpleNoteCount = 0;

    int NoteCount(bool isSimpleMode) const { return isSimpleMode ? SimpleNoteCount : ManualNoteCount; }
};

/// How many notes were judged as what, from `Evaluation::JustPerfect` to `Evaluation::Miss`.
using EvaluationCounts = std::array<int, 6>;

/// The scoring rules of a live. They use no tables and, except for ratings, do not allocate. A chart without notes, or
/// with unknown counts, yields 0 and the lowest rank.
namespace LiveCalculator {

/// The fraction of the target score needed for each `ScoreRank`.
constexpr std::array<float, 6> ScoreRankMultipliers = {0.0f, 0.1f, 0.4f, 0.7f, 1.0f, 1.3f};
/// The gauge is full at 1.4 times the target score.
constexpr float GaugeMultiplier = 0.71428573f;
/// The target score is what a deck of this power reaches.
constexpr int TargetDeckPower = 150000;

int GetTotalNoteCount(std::span<const PlayedChart> charts, bool isSimpleMode);

/// A note's score before judgement, combo and skills apply.
float GetBaseScore(int deckPower, std::span<const PlayedChart> charts, int noteCount);
int GetSingleTapScore(float baseScore, int combo, Evaluation evaluation, float multiplier, float comboBuff,
                      float comboBonusMultiplier);
/// The extra score per note in simple mode, compensating for the omitted notes.
int GetSingleSimpleCorrection(float baseScore, int manualNoteCount, int simpleNoteCount);
/// The score of a play without a mistake.
int GetDeckTheoryScore(std::span<const PlayedChart> charts, int deckPower, bool isSimpleMode, float multiplier,
                       float comboBonus);

int GetTargetScore(std::span<const PlayedChart> charts);
/// The sum over the charts of all players, multiplied by the room's factor, in whole thousands.
int CalculateMultiLiveTargetScore(float roomMultiplier, std::span<const std::vector<PlayedChart>> usersCharts);
ScoreRank GetScoreRank(int score, int targetScore);
/// From 0 to 1.
float GetGaugeValue(int score, int targetScore);

int CalculateTechnicalScore(const EvaluationCounts& evaluationCounts, int noteCount, bool disableSoflan);
ScoreRank GetTechnicalScoreRank(int score);

ClearRank CalculateClearRank(int hp, int maxCombo, int totalNoteCount, const EvaluationCounts& evaluationCounts,
                             bool isAssisted);
ComboRank GetComboRank(int combo, std::span<const PlayedChart> charts, bool isSimpleMode);
/// The combo needed for a rank.
int GetFloatingComboCount(const PlayedChart& chart, ComboRank comboRank, bool isSimpleMode);

/// Ratings of charts, by chart.
using ChartRatings = OrderedMap<int, int>;

/// The rating of a song for which this is the best score.
int CalcNewChartHighScoreRating(int score);
/// Keeps the best chart of each song in each season, and of these the best ones over all seasons.
OrderedMap<int, ChartRatings> CalcMusicHighScoreRatingsFromRatings(const OrderedMap<int, ChartRatings>& seasons,
                                                                   int sampleCount);

} // namespace LiveCalculator
} // namespace Shared
