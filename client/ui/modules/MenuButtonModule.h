#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The ways home and to the menu.
class MenuButtonModule : public FadeModuleBase {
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

    FIELDS(_menuButton, _homeButton)

  private:
    Ptr<Button> _menuButton, _homeButton;
};

} // namespace Zav
