#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/profile/favorites/FavoriteCardSelectModel.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/ui/Spinner.h"

namespace Zav {

/// The switches of the favourite cards and of home. It edits the models directly; the screen stores them.
class FavoriteCardSelectConfigPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup has closed.
    Task<> ShowAsync(std::shared_ptr<FavoriteCardSelectModel> model,
                     std::shared_ptr<HomeScreenDisplayConfigModel> config);

    MORE_FIELDS(ZavPopupContentBase, _includeMainDeckToggle, _useUserClothToggle, _navigationCardEnableToggle,
                _autoUiSettingToggle, _enableOnlyFavoriteOnLoginToggle, _autoHideUiOnIdleToggle,
                _autoHideUiOnIdleTimeSpinner)

  private:
    void BindAutoHide(std::shared_ptr<HomeScreenDisplayConfigModel> config);

    // Each has a toggle for on and one for off.
    std::vector<Ptr<Toggle>> _includeMainDeckToggle, _useUserClothToggle, _navigationCardEnableToggle,
        _autoUiSettingToggle, _enableOnlyFavoriteOnLoginToggle;
    std::vector<Ptr<Toggle>> _autoHideUiOnIdleToggle; ///< off, then on
    Ptr<Zarodor::UI::Spinner> _autoHideUiOnIdleTimeSpinner;
};

} // namespace Zav
