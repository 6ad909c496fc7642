#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/stocks/recovery/StaminaRecoveryUseCase.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Asks how a stamina shall be restored.
class StaminaRecoveryMethodSelectPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// With the number of times that diamonds have restored it today.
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
