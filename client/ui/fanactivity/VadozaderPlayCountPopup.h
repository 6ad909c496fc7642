#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

struct VadozaderPlayCountPopupData {
    explicit VadozaderPlayCountPopupData(const VadozaderPlayCountData& data);
    void Update(const VadozaderPlayCountData& data);

    int DailyFreePlayCount = 0;
    int DailyFreeMaxPlayCount = 0;
    int PaidPlayCount = 0;
    bool IsAutoConsumeEnabled = false;
};

/// The attempts that are left, with a switch for the automatic use of paid ones, and a way to buy more.
class VadozaderPlayCountPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed and the server knows the switch.
    Task<> ShowAsync(VadozaderPlayCountPopupData data);
    const Stream<VadozaderPlayCountData>& OnPurchase() const { return _onPurchaseSubject; }

    MORE_FIELDS(ZavPopupContentBase, _dailyFreePlayCountText, _paidPlayCountText, _autoConsumeToggle)

  private:
    void Show(const VadozaderPlayCountPopupData& data);
    Task<> PurchaseAsync();

    Ptr<Label> _dailyFreePlayCountText, _paidPlayCountText;
    Ptr<Toggle> _autoConsumeToggle;
    std::optional<VadozaderPlayCountPopupData> _data;
    Subject<VadozaderPlayCountData> _onPurchaseSubject;
    bool _isPurchasing = false;
};

} // namespace Zav
