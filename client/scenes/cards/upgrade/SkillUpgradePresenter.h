#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/player/Card.h"

namespace Zav {

/// Raises the level of a card's skill.
class SkillUpgradePresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Card> /*card*/) { NotBuilt("the training of a skill"); }
};

} // namespace Zav
