#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Leads to the decks, the training and the list of cards.
class CardTopPresenter : public StandardSceneBase {
  public:
    Task<> InitializeAsync() override { NotBuilt("the card menu"); }
};

} // namespace Zav
