#pragma once
#include "client/live/stage/cutin/LiveCutinManagerBase.h"

namespace Zav {

/// The cut-ins of a live against an opponent of the board game, whose cards have cut-ins too.
class SugorokuVSLiveCutinManager : public LiveCutinManagerBase {
  public:
    Task<> InitializeAsync(Cards cards, std::vector<int> live2dIds, std::vector<int> playMainCardIds) override {
        return InitializeAsync(std::move(cards), std::move(live2dIds), {}, std::move(playMainCardIds));
    }
    Task<> InitializeAsync(Cards, std::vector<int>, std::vector<int> /*enemyCards*/, std::vector<int>) {
        NotBuilt(What);
    }
    void Play(int, bool) override { NotBuilt(What); }
    void Reset() override { NotBuilt(What); }

  private:
    static constexpr const char* What = "the cut-ins of the board game";
};

} // namespace Zav
