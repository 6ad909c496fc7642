#pragma once
#include "client/Namespace.h"
#include "shared/masters/ChartMaster.h"

namespace Zav {

/// The score of an opponent in the board game, who plays every note perfectly.
class SugorokuEnemyLiveScoreModel {
  public:
    SugorokuEnemyLiveScoreModel(int enemyTotalValue, const ChartMaster::Row& chart, bool isSimpleMode);

    /// Scores the opponent's next note.
    void AddScore() { _score += LiveCalculator::GetSingleTapScore(_baseScore, _combo++, Evaluation::Perfect, 1, 1, 0); }
    /// Increases the score by that fraction.
    void MultiplyScore(float multiplier) { _score = Truncate((1 + multiplier) * float(_score)); }

    int Score() const { return _score; }

  private:
    int _score = 0;
    int _combo = 0;
    float _baseScore = 0;
};

} // namespace Zav
