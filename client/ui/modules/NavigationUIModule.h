#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/modules/NavigationUIConfigData.h"
#include "framework/scene/IRestorableModule.h"

namespace Zav {

/// A module whose appearance a navigation card can change.
class INavigationUIModule {
  public:
    virtual ~INavigationUIModule() = default;

    /// Null restores the default appearance.
    virtual void RenderNavigationUI(const Card* card) = 0;
};

/// Base of the modules that apply the player's navigation card when they are loaded.
class NavigationUIModule : public FadeModuleBase, public INavigationUIModule, public Zarodor::Scene::IRestorableModule {
  public:
    Task<> InitializeAsync() override;
    void RenderNavigationUI(const Card* card) override { _navigationUIData.SetSpriteAsync(card).Forget(); }

    FIELDS(_navigationUIData)

  private:
    NavigationUIConfigData _navigationUIData;
};

} // namespace Zav
