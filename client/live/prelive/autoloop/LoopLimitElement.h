#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/StockMaster.h"

namespace Zav {

/// Sells a higher daily limit of repeated lives for some days.
class LoopLimitElement : public Component {
  public:
    void Initialize();
    void Show();
    void UpdateUI();

    FIELDS(_description, _resetDateTime, _diaCostDescription, _diaCost, _shortageDiaCost, _releaseLimitButton,
           _releaseLimitButtonText)

  private:
    Task<> PurchaseAsync();
    /// Returns whether the player can pay and confirms.
    static Task<bool> CheckAsync(StockMaster::Row diamond, int requiredNum);

    Ptr<Label> _description, _resetDateTime, _diaCostDescription, _diaCost, _shortageDiaCost, _releaseLimitButtonText;
    Ptr<Button> _releaseLimitButton;
    int _price = 0;
};

} // namespace Zav
