#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "shared/masters/ChampionshipMaster.h"

namespace Zav {

/// The background of the championship's screens.
class ChampionshipBackgroundModule : public FadeModuleBase {
  public:
    NESTED_ENUM(Mode, Basic, Live)

    void Show(Mode mode);

    FIELDS(_objects)

  private:
    std::vector<Ptr<GameObject>> _objects; ///< by mode
};

/// Base of the championship's screens, which play its music.
class ChampionshipSceneBase : public FadeModuleBase {
  public:
    static constexpr std::string_view TemplatePath = "Parts/StandardScreen";

    MODULES(FadeModuleBase, _backgroundModule, _backButtonModule, _titleHeaderModule, _statusHeaderModule,
            _menuButtonModule)

    using FadeModuleBase::InitializeAsync;
    /// Overrides await this one.
    virtual Task<> InitializeAsync(ChampionshipMaster::Row master);
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

  protected:
    virtual ChampionshipBackgroundModule::Mode BackgroundMode() const {
        return ChampionshipBackgroundModule::Mode::Basic;
    }

    Ptr<ChampionshipBackgroundModule> _backgroundModule;
    Ptr<BackButtonModule> _backButtonModule;
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<StatusHeaderModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;
    ChampionshipMaster::Row _master;
};

/// Loads the open screen again when the championship begins, ends, or has its results.
void RenewWithChampionship(Component& screen, ChampionshipMaster::Row master);

} // namespace Zav
