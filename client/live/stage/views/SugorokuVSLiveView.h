#pragma once
#include "client/live/stage/views/MultiPlayerScoreView.h"

namespace Zav {

struct LiveStartSugorokuInfo;

/// Shows the player's score and that of an opponent in the board game. The higher one is on top.
class SugorokuVSLiveView : public Component {
  public:
    void Initialize(const LiveStartSugorokuInfo& sugorokuInfo);
    void UpdatePlayerScore(int score);
    void UpdateEnemyScore(int score);

    FIELDS(_player, _enemy)

  private:
    /// Whoever was ahead stays there while the scores are equal.
    void UpdateScoreOrder();

    Ptr<MultiPlayerScoreView> _player, _enemy;
};

} // namespace Zav
