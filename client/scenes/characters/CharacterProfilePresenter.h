#pragma once
#include "client/ui/characters/CharacterSceneBase.h"

namespace Zav {

/// The profile of a character.
class CharacterProfilePresenter : public CharacterSceneBase {
  protected:
    Task<> InitializeInternalAsync() override { NotBuilt("the profile of a character"); }
};

} // namespace Zav
