#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/player/Card.h"

namespace Zav {

/// The screen of one of the player's cards.
class CardDetailPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> /*card*/) { NotBuilt("the screen with the details of a card"); }
};

} // namespace Zav
