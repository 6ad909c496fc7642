#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Where the player chooses a grade to try.
class GradeSelectPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override { NotBuilt("the choice of a grade"); }
};

} // namespace Zav
