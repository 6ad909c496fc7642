#pragma once
#include "client/ui/characters/UnitLive2DSelectSceneBase.h"

namespace Zav {

/// The characters of a unit, each of whom leads to their own screen.
class CharacterSelectPresenter : public StandardSceneBase {
  public:
    using Context = UnitModelsSceneBase::Context;

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<Context> /*context*/) { NotBuilt("the list of characters"); }
};

} // namespace Zav
