#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/GachaMaster.h"

namespace Zav {

/// Where the player chooses the pickup cards of a remaster gacha.
class RemasterGachaPickupSelectPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(GachaMaster::Row /*gacha*/, std::vector<int> /*pickedCardIds*/) {
        NotBuilt("the choice of pickup cards");
    }
};

} // namespace Zav
