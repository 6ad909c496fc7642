#pragma once
#include "client/ui/modules/NavigationUIModule.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The ways home and to the menu.
class MenuButtonModule : public NavigationUIModule {
  public:
    void SetActive(bool isActive) { gameObject().SetActive(isActive); }

    // Each until the next screen.
    void Disable() { _menuButton->SetInteractable(false); }
    void DisableHome() { _homeButton->SetInteractable(false); }
    void SetInteractable(bool value) {
        _menuButton->SetInteractable(value);
        _homeButton->SetInteractable(value);
    }

    Task<> InitializeAsync() override;
    Task<> OnChangeSceneAsync() override;

    MORE_FIELDS(NavigationUIModule, _menuButton, _homeButton)

  private:
    Ptr<Button> _menuButton, _homeButton;
};

} // namespace Zav
