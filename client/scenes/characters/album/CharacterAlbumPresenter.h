#pragma once
#include "client/ui/characters/CharacterSceneBase.h"

namespace Zav {

/// The pictures of a character that the player has collected.
class CharacterAlbumPresenter : public CharacterSceneBase {
  protected:
    Task<> InitializeInternalAsync() override { NotBuilt("the album of a character"); }
};

} // namespace Zav
