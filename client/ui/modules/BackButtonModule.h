#pragma once
#include "client/ui/modules/NavigationUIModule.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The back button, which the device's back key also presses. Its action is reset on each screen.
class BackButtonModule : public NavigationUIModule {
  public:
    /// Returns to the previous screen, or to home if there is none.
    static void CheckAndBack();

    /// Whether the next press returns to the title.
    bool BackTitle = false;

    /// Removes the listeners of the click, including its sound, so that the caller can add others for this screen.
    const Event<>& OnClickInScene();

    bool Interactable() const { return _button->IsInteractable(); }
    void SetInteractable(bool value) { _button->SetInteractable(value); }
    void SetButtonActive(bool isActive) { _button->gameObject().SetActive(isActive); }

    Task<> InitializeAsync() override;
    Task<> OnChangeSceneAsync() override;
    std::function<void()> SaveState() override;

    MORE_FIELDS(NavigationUIModule, _button)

  private:
    Task<> ReturnToTitleAsync();

    Ptr<Button> _button;
    /// With the listeners of the current screen.
    std::shared_ptr<Event<>> _clicksInScene = std::make_shared<Event<>>(*this);
};

} // namespace Zav
