#pragma once
#include "client/scenes/shops/exchange/ExchangePopupBase.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Slider.h"

namespace Zarodor::UI {
class Spinner;
}

namespace Zav {

class HoldButton;

/// Asks for the number of exchanges, or of votes for a candidate.
class ExchangeCountSelectPopup : public ExchangePopupBase {
  public:
    using ExchangePopupBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(ExchangeItemMaster::Row master, int maxExchangableCount);
    /// Publishes the chosen number once.
    const Stream<int>& OnDecide() const { return _decideSubject; }

    MORE_FIELDS(ExchangePopupBase, _spinner, _slider, _inputField, _addButton, _subButton, _stockCount,
                _beforeStockCount, _afterStockCount)

  private:
    void OfferCounts(int most);
    void ShowCount(const ExchangeItemMaster& offer);

    Ptr<Zarodor::UI::Spinner> _spinner;
    Ptr<Slider> _slider;
    Ptr<InputField> _inputField;
    Ptr<HoldButton> _addButton, _subButton;
    Ptr<GameObject> _stockCount;
    Ptr<Label> _beforeStockCount, _afterStockCount;
    Subject<int> _decideSubject;
};

} // namespace Zav
