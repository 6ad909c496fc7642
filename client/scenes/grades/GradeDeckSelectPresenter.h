#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Where the player chooses the deck for a grade.
class GradeDeckSelectPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(int /*gradeId*/) { NotBuilt("the deck of a grade"); }
};

} // namespace Zav
