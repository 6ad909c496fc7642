#pragma once
#include "client/ui/characters/CharacterSceneBase.h"

namespace Zav {

/// The profile of a character.
class CharacterProfilePresenter : public CharacterSceneBase {
  public:
    /// For a caller without headers. Call it before the screen is initialised.
    void DisableHeaders() {}

  protected:
    Task<> InitializeInternalAsync() override { NotBuilt("the profile of a character"); }
};

} // namespace Zav
