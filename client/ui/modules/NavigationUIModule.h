#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/ui/modules/NavigationUIConfigData.h"

namespace Zav {

/// Base of the modules that take the look of the player's navigation card.
class NavigationUIModule : public FadeModuleBase {
  public:
    Task<> InitializeAsync() override;

    /// The usual look without a card.
    void RenderNavigationUI(const Card* card) { _navigationUIData.SetSpriteAsync(card).Forget(); }

    FIELDS(_navigationUIData)

  private:
    NavigationUIConfigData _navigationUIData;
};

} // namespace Zav
