#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

/// Asks what the start of a live needs to know once the free attempts of the day are used up: whether to buy attempts,
/// and whether to spend a paid one. Returns false when the player does not want to start. `onUpdated` gets the server's
/// numbers now and after each purchase; it may be empty.
Task<bool> ConfirmConsumptionPaidPlayCountAsync(std::function<void(const VadozaderPlayCountData&)> onUpdated);

struct VadozaderPlayCountConsumptionPopupData {
    int PaidPlayCount = 0;
    void UpdatePaidPlayCount(int value) { PaidPlayCount = value; }
};

/// Asks whether the live may spend a paid attempt.
class VadozaderPlayCountConsumptionPopup : public ZavPopupContentBase {
  public:
    /// Returns nothing when the popup was closed without an answer.
    Task<std::optional<bool>> ShowConfirmAsync(VadozaderPlayCountConsumptionPopupData data);
    const Stream<VadozaderPlayCountData>& OnPurchase() const { return _onPurchaseSubject; }

    MORE_FIELDS(ZavPopupContentBase, _beforePlayCountText, _afterPlayCountText, _skipDisplayToggle)

  private:
    void Show();
    Task<> PurchaseAsync(Ptr<ButtonElement> startWithout);

    Ptr<Label> _beforePlayCountText, _afterPlayCountText;
    Ptr<Toggle> _skipDisplayToggle;
    VadozaderPlayCountConsumptionPopupData _data;
    Subject<VadozaderPlayCountData> _onPurchaseSubject;
    bool _isSkipped = false, _isPurchasing = false;
};

/// Says that no attempt is left.
class VadozaderPlayCountShortagePopup : public ZavPopupContentBase {
  public:
    /// Returns true to buy attempts, false to start without, and nothing when the popup was closed.
    Task<std::optional<bool>> ShowConfirmAsync();

    MORE_FIELDS(ZavPopupContentBase, _skipDisplayToggle)

  private:
    Ptr<Toggle> _skipDisplayToggle;
    bool _isSkipped = false;
};

} // namespace Zav
