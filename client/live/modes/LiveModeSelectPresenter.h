#pragma once
#include "client/app/screens/FadeModuleBase.h"

namespace Zav {

/// Where the player chooses a kind of live.
class LiveModeSelectPresenter : public FadeModuleBase {
  public:
    Task<> InitializeAsync() override { NotBuilt("the choice of a kind of live"); }
};

} // namespace Zav
