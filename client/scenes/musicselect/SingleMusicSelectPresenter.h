#pragma once
#include "client/app/screens/FadeModuleBase.h"

namespace Zav {

/// Where the player chooses a song to play alone.
class SingleMusicSelectPresenter : public FadeModuleBase {
  public:
    Task<> InitializeAsync() override { NotBuilt("the choice of a song"); }
};

} // namespace Zav
