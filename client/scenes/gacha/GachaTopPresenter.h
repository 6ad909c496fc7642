#pragma once
#include "client/ui/notifications/MissionCompletedModule.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// The screen on which gachas are chosen and drawn.
class GachaTopPresenter : public StandardSceneBase, public MissionCompletedModule::HoldsBannersBack {
  public:
    struct Context {
        bool ForceSelectLastCheckedGachaIndex = true;
    };

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(Context /*context*/) { NotBuilt("the gacha screen"); }
};

} // namespace Zav
