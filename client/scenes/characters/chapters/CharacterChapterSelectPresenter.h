#pragma once
#include "client/ui/characters/CharacterSceneBase.h"

namespace Zav {

/// Lists the stories of a character.
class CharacterChapterSelectPresenter : public CharacterSceneBase {
  protected:
    Task<> InitializeInternalAsync() override { NotBuilt("the stories of a character"); }
};

} // namespace Zav
