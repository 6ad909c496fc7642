#pragma once
#include "client/ui/modules/NavigationUIModule.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class NumberBadge;

/// The buttons at the top right: the option menu, and the home button. On the home screen, the latter is replaced by
/// the notices.
class MenuButtonModule : public NavigationUIModule {
  public:
    /// Fires when a popup opened from here has closed, because the badges may be outdated.
    const Stream<>& OnUpdateNotificationBadge() const { return _onUpdateNotificationBadge; }
    const Stream<>& OnHideMenuPopup() const { return _onHideMenuPopup; }

    /// Shows the number of pending friend requests.
    void UpdateBadgeNumber();
    /// Replaces the home button with the notices button until the next screen.
    void ShowInformationButton(std::vector<int64_t> informationIds);
    /// Shows the number of unread notices among these.
    void UpdateInformationBadge(std::vector<int64_t> informationIds);
    /// Call this when notices were read.
    void UpdateInformationBadge() { UpdateInformationBadge(_informationIds); }

    void SetActive(bool isActive) { gameObject().SetActive(isActive); }

    // These apply until the next screen.
    void Disable() { _menuButton->SetInteractable(false); }
    void DisableHome() { _homeButton->SetInteractable(false); }
    void SetInteractable(bool value) {
        _menuButton->SetInteractable(value);
        _homeButton->SetInteractable(value);
    }

    Task<> InitializeAsync() override;
    Task<> OnChangeSceneAsync() override;
    Task<> CloseAsync() override;
    std::function<void()> SaveState() override;

    MORE_FIELDS(NavigationUIModule, _menuButton, _badge, _homeButton, _informationButton, _informationIconBadge)

  private:
    Task<> ShowOptionMenuAsync();
    Task<> ShowInformationListAsync();
    void HandlePopupClosed();

    Ptr<Button> _menuButton, _homeButton, _informationButton;
    Ptr<NumberBadge> _badge, _informationIconBadge;
    Subject<> _onUpdateNotificationBadge, _onHideMenuPopup, _onHideMenuButtonModule;
    std::vector<int64_t> _informationIds;
};

} // namespace Zav
