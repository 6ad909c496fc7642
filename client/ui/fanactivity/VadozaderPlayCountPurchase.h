#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/InputField.h"
#include "framework/ui/Spinner.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

class HoldButton;

/// Sells attempts for paid diamonds, after a confirmation. Returns the new numbers, or nothing when nothing was bought.
/// Before the first purchase has been used, it offers to spend paid attempts without asking.
Task<std::optional<VadozaderPlayCountData>> PurchasePlayCountAsync(int paidCount);
Task<> ShowPurchaseSuccessPopupAsync(int purchaseCount);
Task<> ShowFirstPurchaseAutoConsumeConfirmPopupAsync();

/// Sets whether paid attempts are spent without asking. Calls the server only if that changes.
Task<> SaveAutoConsumeAsync(bool isAutoConsume);

/// What a purchase changes: the paid attempts and the paid diamonds.
class VadozaderPlayCountPurchasePopupBase : public ZavPopupContentBase {
  public:
    MORE_FIELDS(ZavPopupContentBase, _beforePlayCountText, _afterPlayCountText, _currentRequiredStockNumText,
                _afterRequiredStockNumText)

  protected:
    void ShowChange(int playCount, int purchaseCount);

  private:
    Ptr<Label> _beforePlayCountText, _afterPlayCountText, _currentRequiredStockNumText, _afterRequiredStockNumText;
};

class VadozaderPlayCountPurchasePopup : public VadozaderPlayCountPurchasePopupBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns how many to buy; 0 when it was cancelled.
    Task<int> ShowAsync(int playCount);

    MORE_FIELDS(VadozaderPlayCountPurchasePopupBase, _spinner, _inputField, _addButton, _subButton)

  private:
    Ptr<Zarodor::UI::Spinner> _spinner;
    Ptr<InputField> _inputField;
    Ptr<HoldButton> _addButton, _subButton;
    int _purchaseCount = 1;
};

class VadozaderPlayCountPurchaseConfirmPopup : public VadozaderPlayCountPurchasePopupBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns whether the player agrees.
    Task<bool> ShowAsync(int playCount, int purchaseCount);

    MORE_FIELDS(VadozaderPlayCountPurchasePopupBase, _purchaseCountText)

  private:
    Ptr<Label> _purchaseCountText;
};

/// Asks whether paid attempts may be spent without asking.
class VadozaderPlayCountAutoConsumptionPopup : public ZavPopupContentBase {
  public:
    Task<bool> ShowConfirmAsync();
};

} // namespace Zav
