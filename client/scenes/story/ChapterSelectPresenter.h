#pragma once
#include "client/app/screens/FadeModuleBase.h"

namespace Zav {

/// Where the player chooses a story.
class ChapterSelectPresenter : public FadeModuleBase {
  public:
    Task<> InitializeAsync() override { NotBuilt("the choice of a story"); }
    void InitializeUnitEpisodes(int /*season*/, int /*unitId*/) { NotBuilt("the stories of a unit"); }
};

} // namespace Zav
