/*
 * Derives the opponent's base score from its total value and the note count of a single chart,
 * passed on as a one-element span.
 */
#include "client/live/score/SugorokuEnemyLiveScoreModel.h"

namespace Zav {

SugorokuEnemyLiveScoreModel::SugorokuEnemyLiveScoreModel(int enemyTotalValue, const ChartMaster::Row& chart,
                                                         bool isSimpleMode) {
    const auto charts = GetPlayedCharts(std::span(&chart, 1));
    _baseScore =
        LiveCalculator::GetBaseScore(enemyTotalValue, charts, LiveCalculator::GetTotalNoteCount(charts, isSimpleMode));
}

} // namespace Zav
