#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/BackgroundModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderModule.h"
#include "client/ui/modules/TitleHeaderModule.h"

namespace Zav {

/// Base of most screens, with the shared background, back button, headers and menu.
class StandardSceneBase : public FadeModuleBase {
  public:
    static constexpr std::string_view TemplatePath = "Parts/StandardScreen";

    MODULES(FadeModuleBase, _backgroundModule, _backButtonModule, _titleHeaderModule, _statusHeaderModule,
            _menuButtonModule)

    const Ptr<BackgroundModule>& backgroundModule() const { return _backgroundModule; }
    const Ptr<BackButtonModule>& backButtonModule() const { return _backButtonModule; }
    const Ptr<TitleHeaderModule>& titleHeaderModule() const { return _titleHeaderModule; }
    const Ptr<StatusHeaderModule>& statusHeaderModule() const { return _statusHeaderModule; }
    const Ptr<MenuButtonModule>& menuButtonModule() const { return _menuButtonModule; }

    Task<> OpenAsync() override;
    /// Starts the music again if the previous screen has ended it.
    Task<> FinishOpenAsync() override;

    /// Applies the player's navigation card, or another one, to the shared modules.
    void RenderNavigationUI();
    virtual void RenderNavigationUI(const Card* card);

  protected:
    // The background of the screen, determined when it opens. The image takes precedence over the mode.
    virtual BackgroundModule::Mode BackgroundMode() const { return BackgroundModule::Mode::Basic; }
    virtual std::string BackgroundTexturePath() const { return {}; }

    Ptr<BackgroundModule> _backgroundModule;
    Ptr<BackButtonModule> _backButtonModule;
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<StatusHeaderModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;
};

} // namespace Zav
