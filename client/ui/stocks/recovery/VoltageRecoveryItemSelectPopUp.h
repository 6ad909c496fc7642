#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/UseItemSelectView.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Lets the player select the items for restoring a stamina.
class VoltageRecoveryItemSelectPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns the number of each item; empty if the player cancelled.
    Task<OrderedMap<int, int>> ShowAsync(StaminaCategory staminaCategory);

    MORE_FIELDS(ZavPopupContentBase, _selectView, _initialValueText, _recoveryValueText, _valueNameText, _attentionText,
                _voltageIcon, _rpIcon)

  private:
    Task<> ConfirmAsync(std::string staminaName);

    Ptr<UseItemSelectView> _selectView;
    Ptr<Label> _initialValueText, _recoveryValueText, _valueNameText, _attentionText;
    Ptr<GameObject> _voltageIcon, _rpIcon;
    bool _isConfirmed = false;
};

} // namespace Zav
