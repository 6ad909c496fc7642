#pragma once
#include "client/ui/characters/CharacterSceneBase.h"

namespace Zav {

/// Shows a character's rank and its rewards.
class CharacterRankCheckPresenter : public CharacterSceneBase {
  protected:
    Task<> InitializeInternalAsync() override { NotBuilt("the rank of a character"); }
};

} // namespace Zav
