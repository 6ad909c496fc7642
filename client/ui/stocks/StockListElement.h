#pragma once
#include "client/ui/stocks/StockIcon.h"
#include "framework/popup/PopupContentBase.h"

namespace Zav {

/// A row of stock icons with their amounts, for a popup.
class StockListElement : public Zarodor::Popup::BaseElement {
  public:
    /// Takes pairs of stock id and amount, and ends when all pictures are there. An element is filled once.
    Task<> SetStocks(std::vector<std::pair<int, int>> stocks);

    FIELDS(copied(_stockIconBase))

  private:
    Ptr<StockIcon> _stockIconBase;
};

} // namespace Zav
