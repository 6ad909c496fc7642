#pragma once
#include "client/ui/characters/CharacterSceneBase.h"

namespace Zav {

/// Shows a character and leads to everything about them.
class CharacterTopPresenter : public CharacterSceneBase {
  protected:
    Task<> InitializeInternalAsync() override { NotBuilt("the screen of a character"); }
};

} // namespace Zav
