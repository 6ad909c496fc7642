#pragma once
#include "client/ui/stocks/StockIcon.h"
#include "framework/list/ListManager.h"

namespace Zav {

/// An item with its name and the player's amount.
class StockListCell : public Zarodor::List::ListItemViewBase<StockMaster::Row> {
  public:
    void UpdateData(const StockMaster::Row& master) override;

    FIELDS(_stockIcon, _name)

  private:
    Ptr<StockIcon> _stockIcon;
    Ptr<Label> _name;
};

class StockListView : public Zarodor::List::VerticalGridListManager<StockListCell, StockMaster::Row> {};

} // namespace Zav
