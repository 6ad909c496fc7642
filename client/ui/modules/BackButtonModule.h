#pragma once
#include "client/ui/modules/NavigationUIModule.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The back button, which the device's back key also triggers. Its action is reset on each screen.
class BackButtonModule : public NavigationUIModule {
  public:
    /// To the screen before, or home when there is none.
    static void CheckAndBack();

    /// The next press leads to the title instead.
    bool BackTitle = false;

    /// Clears the click's action and sound, so that the caller can set another for this screen.
    const Event<>& OnClickInScene();

    bool Interactable() const { return _button->IsInteractable(); }
    void SetInteractable(bool value) { _button->SetInteractable(value); }
    void SetButtonActive(bool isActive) { _button->gameObject().SetActive(isActive); }

    Task<> InitializeAsync() override;
    Task<> OnChangeSceneAsync() override;

    MORE_FIELDS(NavigationUIModule, _button)

  private:
    Task<> ReturnToTitleAsync();

    Ptr<Button> _button;
};

} // namespace Zav
