#pragma once
#include "client/ui/modules/NavigationUIModule.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class NewBadgeIcon;

/// The button for the lives, in the footer and in the option menu.
class LiveButton : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/modules/LiveButton";

    const Event<>& OnClick() const { return _liveButton->OnClick(); }

    bool Interactable() const { return _liveButton->IsInteractable(); }
    void SetInteractable(bool value) { _liveButton->SetInteractable(value); }

    /// Shows the badge if there is a new event, quest or tower.
    void SetBadge();
    void DisableBadge() { _liveNewBadge->SetActive(false); }
    void RenderNavigationUI(const Card* card) { _navigationUiData.SetSpriteAsync(card).Forget(); }

    void Awake() override;

    FIELDS(own(_liveButton), _liveNewBadge, _navigationUiData, optional(_newBadgeIcon))

  private:
    Ptr<Button> _liveButton;
    Ptr<GameObject> _liveNewBadge;
    NavigationUIConfigData _navigationUiData;
    Ptr<NewBadgeIcon> _newBadgeIcon;
};

/// The live button at the bottom right of the main screens.
class FooterMenuModule : public NavigationUIModule {
  public:
    /// Updates the badge, then fades the live button in or out. Cancellation jumps to the end.
    Task<> UpdateDataAsync(bool hideLiveButton = false, CancellationToken cancellationToken = {});
    void RenderNavigationUI(const Card* card) override { _liveButton->RenderNavigationUI(card); }

    Task<> InitializeAsync() override;
    Task<> OnChangeSceneAsync() override;
    std::function<void()> SaveState() override;

    FIELDS(_liveButton, _liveButtonCanvas)

  private:
    Ptr<LiveButton> _liveButton;
    Ptr<CanvasGroup> _liveButtonCanvas;
    Tween _fade;
};

} // namespace Zav
