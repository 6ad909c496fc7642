#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Where the player chooses the card for one slot of a deck.
class DeckCardSelectPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(int /*deckId*/, int /*index*/, std::string /*title*/, BackgroundModule::Mode) {
        NotBuilt("the choice of a card for a deck");
    }
};

} // namespace Zav
