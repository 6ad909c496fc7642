#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/outgame/DJBooth.h"

namespace Zav {

/// Chooses the songs of a set list.
class DJBoothMedleyEditPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(DJBoothMedley /*medley*/) { NotBuilt("the editor of a set list"); }
};

} // namespace Zav
