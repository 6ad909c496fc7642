#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/BackgroundModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// Base of the screens of an event, which show its background and play its music.
///
/// A derived screen sets `_master` in an initializer of its own: `InitializeAsync(EventMaster::Row event, ...)`.
class EventSceneBase : public FadeModuleBase {
  public:
    static constexpr std::string_view TemplatePath = "Parts/StandardScreen";

    MODULES(FadeModuleBase, _backgroundModule, _backButtonModule, _statusHeaderModule, _menuButtonModule)

    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

  protected:
    virtual BackgroundModule::Mode BackgroundMode() const { return BackgroundModule::Mode::Texture; }
    virtual std::string BackgroundTexturePath() const { return _master->GetBackgroundPath(); }

    Ptr<BackgroundModule> _backgroundModule;
    Ptr<BackButtonModule> _backButtonModule;
    Ptr<StatusHeaderModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;
    EventMaster::Row _master;
};

} // namespace Zav
