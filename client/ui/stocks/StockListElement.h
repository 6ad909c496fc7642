#pragma once
#include "client/ui/stocks/StockIcon.h"
#include "framework/popup/PopupContentBase.h"

namespace Zav {

/// A row of stock icons with their amounts, as an element of a popup.
class StockListElement : public Zarodor::Popup::BaseElement {
  public:
    /// `stocks` contains pairs of stock id and amount. Completes when all images are loaded. Call once.
    Task<> SetStocks(std::vector<std::pair<int, int>> stocks);

    FIELDS(copied(_stockIconBase))

  private:
    Ptr<StockIcon> _stockIconBase;
};

} // namespace Zav
