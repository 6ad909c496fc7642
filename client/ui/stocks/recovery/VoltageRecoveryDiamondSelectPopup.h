#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/core/OrderedMap.h"
#include "engine/ui/Label.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Offers to restore a stamina for diamonds, at the price for the current number of recoveries.
class VoltageRecoveryDiamondSelectPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns the stocks that the player agreed to spend; empty if they declined.
    Task<OrderedMap<int, int>> ShowAsync(int recoveryCount, StaminaCategory staminaCategory);

    MORE_FIELDS(ZavPopupContentBase, _discountRequiredAmountText, _regularPriceText, _discountMark, _remainingCountText,
                _discountResetTimeText, _discountFinishedObj, _attentionText, _staminaLogo, _itemSprites,
                _imageNameText, _recoveryAmountText, _currentVoltageText, _afterVoltageText, _valueNameText)

  private:
    void ShowPrice(StaminaCategory category, int count, int price);
    Task<> PurchaseAsync(int price, std::string staminaName);

    Ptr<Label> _discountRequiredAmountText, _regularPriceText, _discountResetTimeText;
    Ptr<Label> _remainingCountText; ///< shown with its parent
    Ptr<GameObject> _discountMark, _discountFinishedObj;
    Ptr<Label> _attentionText, _imageNameText, _recoveryAmountText;
    Ptr<Label> _currentVoltageText, _afterVoltageText, _valueNameText;
    Ptr<Image> _staminaLogo;
    std::vector<std::shared_ptr<Sprite>> _itemSprites; ///< by category
    OrderedMap<int, int> _useStocks;
};

} // namespace Zav
