#pragma once
#include "client/ui/modules/NavigationUIModule.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The way back, which the device's back key takes too. On each screen it begins with the usual action.
class BackButtonModule : public NavigationUIModule {
  public:
    /// To the screen before, or home when there is none.
    static void CheckAndBack();

    /// The next press leads to the title instead.
    bool BackTitle = false;

    /// Forgets what a click does, its sound included: whoever asks gives it another action for this screen.
    const Event<>& OnClickInScene();

    bool Interactable() const { return _button->IsInteractable(); }
    void SetInteractable(bool value) { _button->SetInteractable(value); }
    void SetButtonActive(bool isActive) { _button->gameObject().SetActive(isActive); }

    Task<> InitializeAsync() override;
    Task<> OnChangeSceneAsync() override;

    MORE_FIELDS(NavigationUIModule, _button)

  private:
    Ptr<Button> _button;
};

} // namespace Zav
