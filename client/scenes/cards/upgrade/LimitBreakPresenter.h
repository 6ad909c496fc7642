#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/player/Card.h"

namespace Zav {

/// Breaks the limit of a card's level.
class LimitBreakPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> /*card*/) { NotBuilt("the limit break of a card"); }
};

} // namespace Zav
