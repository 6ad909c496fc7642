#pragma once
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/live/multi/StampModule.h"
#include "client/ui/modules/BackgroundModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/modules/TitleHeaderModule.h"

namespace Zav {

/// Base of the screens of a room, from the waiting room to the choice of difficulties.
class MultiModuleBase : public FadeModuleBase, public ZavPopupContentBase::ProhibitMoveSceneFromPopup {
  public:
    MODULES(FadeModuleBase, _backgroundModule, _titleHeaderModule, _statusHeaderModule, _holder, _stampModule)

    Task<> InitializeAsync() override {
        _links = DeepLinkManager::Suspend().AddTo(*this);
        _statusHeaderModule->DisableButtons();
        return Done();
    }

  protected:
    Ptr<BackgroundModule> _backgroundModule;
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<StatusHeaderModule> _statusHeaderModule;
    Ptr<MultiConnectionHolderModule> _holder;
    Ptr<StampModule> _stampModule;
    Disposable _links; ///< wait while this screen is open
};

} // namespace Zav
