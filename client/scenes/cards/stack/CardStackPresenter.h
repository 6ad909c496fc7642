#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/player/Card.h"

namespace Zav {

/// Raises a card's limits with spare copies.
class CardStackPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> /*card*/) { NotBuilt("the extra training of a card"); }
};

} // namespace Zav
