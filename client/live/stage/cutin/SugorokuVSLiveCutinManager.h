#pragma once
#include "client/live/stage/cutin/LiveNormalCutinManager.h"

namespace Zav {

/// The cut-ins of a live against an opponent of the board game, whose cards speak too. They are always shown as
/// pictures, with a mark of their own.
class SugorokuVSLiveCutinManager : public LiveNormalCutinManager {
  public:
    using LiveNormalCutinManager::InitializeAsync;
    Task<> InitializeAsync(Cards cards, std::vector<int> live2dIds, std::vector<int> enemyCardIds,
                           std::vector<int> playMainCardIds);
    void OnEvaluated(Note& note, Evaluation evaluation) override;

    MORE_FIELDS(LiveNormalCutinManager, _cutinObis)

  protected:
    void PlayAnimation(size_t i) override;

  private:
    std::vector<Ptr<GameObject>> _cutinObis; ///< by turn: marks the opponent's
};

} // namespace Zav
