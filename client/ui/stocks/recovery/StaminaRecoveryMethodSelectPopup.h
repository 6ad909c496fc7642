#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/recovery/StaminaRecoveryUseCase.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Lets the player choose how to restore a stamina.
class StaminaRecoveryMethodSelectPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// `recoveryCount` is the number of recoveries with diamonds today.
    Task<StaminaRecoveryChoices> ShowAsync(int recoveryCount, bool showRehearsal = false,
                                           StaminaCategory staminaCategory = StaminaCategory::Voltage);

    MORE_FIELDS(ZavPopupContentBase, _itemButton, _itemImage, _hasNoItem, _itemSprites, _diamondButton, _freeRecovery,
                _rehearsalObject, _rehearsalButton, _descriptionText, _rehearsalText)

  private:
    Ptr<Button> _itemButton, _diamondButton, _rehearsalButton;
    Ptr<Image> _itemImage;
    std::vector<std::shared_ptr<Sprite>> _itemSprites; ///< by category
    Ptr<GameObject> _hasNoItem, _freeRecovery, _rehearsalObject;
    Ptr<Label> _descriptionText, _rehearsalText;
};

} // namespace Zav
