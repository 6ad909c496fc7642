#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/scenes/profile/favorites/FavoriteCardSelectModel.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/ui/Spinner.h"

namespace Zav {

/// The settings for favourite cards and for home. The popup edits the models; the screen saves them.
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

    // Each list contains the toggles for on and off:
    std::vector<Ptr<Toggle>> _includeMainDeckToggle, _useUserClothToggle, _navigationCardEnableToggle,
        _autoUiSettingToggle, _enableOnlyFavoriteOnLoginToggle;
    std::vector<Ptr<Toggle>> _autoHideUiOnIdleToggle; ///< the toggle for off, then the one for on
    Ptr<Zarodor::UI::Spinner> _autoHideUiOnIdleTimeSpinner;
};

} // namespace Zav
