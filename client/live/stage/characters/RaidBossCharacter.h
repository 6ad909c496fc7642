#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"
#include "shared/live/Enums.h"

namespace Shared {
struct RaidBossMaster;
struct SugorokuEnemyMaster;
} // namespace Shared

namespace Zav {

struct LiveStartGrowthInfo;

/// An opponent on the stage.
class RaidBossCharacter : public Component {
  public:
    /// Chooses an illustration of the boss without any of these cards.
    Task<> ShowAsync(const RaidBossMaster&, std::span<const int> /*deckCardIds*/, bool /*isSkipAnimation*/) {
        NotBuilt("the boss of a raid on the stage");
    }
    Task<> ShowAsync(const SugorokuEnemyMaster&, bool /*isSkipAnimation*/) {
        NotBuilt("the opponent of the board game on the stage");
    }
    Task<> ShowAsync(const LiveStartGrowthInfo&) { NotBuilt("the opponent of a growth event on the stage"); }
    /// Shows an attack on the opponent when a note was hit.
    void Attack() { NotBuilt("attacks on an opponent on the stage"); }
    void OnScoreRankChanged(ScoreRank) { NotBuilt("how the boss of a raid takes a score"); }
    void Hide() { gameObject().SetActive(false); }
};

} // namespace Zav
