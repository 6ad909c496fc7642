#pragma once
#include "client/live/stage/cutin/LiveCutinManagerBase.h"

namespace Zav {

/// The cut-ins of modes with large decks: the tower and all-star raids.
class TowerCutinManager : public LiveCutinManagerBase {
  public:
    Task<> InitializeAsync(Cards, std::vector<int>, std::vector<int>) override { NotBuilt(What); }
    void Play(int, bool) override { NotBuilt(What); }
    void Reset() override { NotBuilt(What); }

  private:
    static constexpr const char* What = "the cut-ins of the tower";
};

} // namespace Zav
