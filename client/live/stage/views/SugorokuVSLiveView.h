#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

struct LiveStartSugorokuInfo;

/// Shows the player's score beside that of an opponent in the board game.
class SugorokuVSLiveView : public Component {
  public:
    void Initialize(const LiveStartSugorokuInfo&) { NotBuilt("the scores of a versus live"); }
    void UpdatePlayerScore(int) { NotBuilt("the scores of a versus live"); }
    void UpdateEnemyScore(int) { NotBuilt("the scores of a versus live"); }
};

} // namespace Zav
