#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Where the player composes the decks.
class DeckEditPresenter : public StandardSceneBase {
  public:
    static void Load() { NotBuilt("the deck editor"); }
};

} // namespace Zav
