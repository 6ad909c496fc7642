#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/masters/BoxGachaMaster.h"

namespace Zav {

/// Draws from a box of limited content.
class BoxGachaPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(BoxGachaMaster::Row /*box*/, std::string /*backgroundImagePath*/) {
        NotBuilt("the box gacha");
    }
};

} // namespace Zav
