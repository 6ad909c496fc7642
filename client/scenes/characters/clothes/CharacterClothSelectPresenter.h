#pragma once
#include "client/ui/characters/CharacterSceneBase.h"

namespace Zav {

/// Where the player chooses a character's costume.
class CharacterClothSelectPresenter : public CharacterSceneBase {
  protected:
    Task<> InitializeInternalAsync() override { NotBuilt("the costumes of a character"); }
};

} // namespace Zav
