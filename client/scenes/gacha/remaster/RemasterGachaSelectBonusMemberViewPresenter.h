#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/GachaMaster.h"

namespace Zav {

/// Lists the members that a remaster gacha provides.
class RemasterGachaSelectBonusMemberViewPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(GachaMaster::Row /*gacha*/) { NotBuilt("the members of a remaster gacha"); }
};

} // namespace Zav
