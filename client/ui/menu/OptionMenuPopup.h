#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"

namespace Zav {

class ExchangeShopListSaveData;
class HomeAndMenuButtons;
class LiveButton;
class NumberBadge;

/// The menu behind the button at the top right, with all screens, settings and documents. An entry that opens another
/// screen closes the menu first.
class OptionMenuPopup : public FullScreenPopupContentBase {
  public:
    using FullScreenPopupContentBase::ShowAsync;
    /// Completes when the menu is open. If `exchangeShopSaveData` is null, the stored record is loaded.
    Task<> ShowAsync(std::shared_ptr<const ExchangeShopListSaveData> exchangeShopSaveData);

    void SetInteractableHomeButton(bool isInteractable) { _homeButton->SetInteractable(isInteractable); }
    void RenderNavigationUI(const Card* card);

    FIELDS(_homeButton, _liveButton, _sceneHubButtons, _navigationUIConfigData, _friendRequestBadge, _missionBadge,
           _exchangeShopNewBadge, _profileButton, _friendButton, _honorButton, _stampFavoriteButton, _homeSettingButton,
           _blockButton, _missionButton, _presentButton, _loginBonusConfirmButton, _mileageButton,
           _obtainableDiamondButton, _checkInButton, _itemListButton, _exchangeShopButton, _characterListButton,
           _mangaButton, _audioDramaButton, _musicPresentLogButton, _optionButton, _systemOptionButton, _jukeboxButton,
           _alarmSettingButton, _issueTransferButton, _titleButton, _informationButton, _helpButton, _flierButton,
           _variousNotationsButton, _creditButton, _djSimulatorMultiButton)

  private:
    void BindScreens();
    void BindPopups();
    void BindHubButtons();
    /// Leaves only what opens no other screen, not even by way of a popup.
    void DisableScreens();

    /// Closes the menu, then runs `next`, which must not access the menu.
    Task<> CloseThenAsync(std::function<Task<>()> next);
    void BindClosing(const Stream<>& click, std::function<Task<>()> next);
    /// Runs `next` while the menu closes.
    void BindReplacing(const Stream<>& click, std::function<Task<>()> next);
    Task<> ShowInformationAsync();
    Task<> ShowCreditsAsync();

    Ptr<Button> _homeButton;
    Ptr<LiveButton> _liveButton;
    Ptr<HomeAndMenuButtons> _sceneHubButtons;
    NavigationUIConfigData _navigationUIConfigData;
    Ptr<NumberBadge> _friendRequestBadge, _missionBadge;
    Ptr<GameObject> _exchangeShopNewBadge;
    // One line per column of the menu:
    Ptr<Button> _profileButton, _friendButton, _honorButton, _stampFavoriteButton, _homeSettingButton, _blockButton;
    Ptr<Button> _missionButton, _presentButton, _loginBonusConfirmButton, _mileageButton, _obtainableDiamondButton,
        _checkInButton;
    Ptr<Button> _itemListButton, _exchangeShopButton, _characterListButton, _mangaButton, _audioDramaButton,
        _musicPresentLogButton;
    Ptr<Button> _optionButton, _systemOptionButton, _jukeboxButton, _alarmSettingButton, _issueTransferButton,
        _titleButton;
    Ptr<Button> _informationButton, _helpButton, _flierButton, _variousNotationsButton, _creditButton,
        _djSimulatorMultiButton;
};

} // namespace Zav
