#pragma once
#include "client/ui/characters/CharacterSceneBase.h"

namespace Zav {

/// Shows a character's rank and its rewards.
class CharacterRankCheckPresenter : public CharacterSceneBase {
  public:
    /// For screens that the upgrade button would lead back to.
    void HideUpgradeButton() {}

  protected:
    Task<> InitializeInternalAsync() override { NotBuilt("the rank of a character"); }
};

} // namespace Zav
