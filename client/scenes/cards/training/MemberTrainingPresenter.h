#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Lists the cards that can be trained, by kind of training.
class MemberTrainingPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override { NotBuilt("the training of members"); }
};

} // namespace Zav
