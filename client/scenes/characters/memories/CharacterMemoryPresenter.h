#pragma once
#include "client/ui/characters/CharacterSceneBase.h"

namespace Zav {

/// The memories shared with a character.
class CharacterMemoryPresenter : public CharacterSceneBase {
  protected:
    Task<> InitializeInternalAsync() override { NotBuilt("the memories of a character"); }
};

} // namespace Zav
