#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/FittedList.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/list/ListManager.h"
#include "shared/masters/GachaDrawMaster.h"

namespace Zav {

/// One outcome of a random item, and the sum of the weights of all its outcomes.
using RandomStockOutcome = std::pair<RandomStockMaster::Row, int64_t>;

class RandomStockListCell : public Zarodor::List::ListItemViewBase<RandomStockOutcome> {
  public:
    void UpdateData(const RandomStockOutcome& data) override;

    FIELDS(_rewardIcon, _nameText, _rateText)

  private:
    Ptr<RewardIcon> _rewardIcon;
    Ptr<Label> _nameText, _rateText;
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
};

class RandomStockListView : public Zarodor::List::VerticalGridListManager<RandomStockListCell, RandomStockOutcome> {};

/// Lists what a random item can turn into, with the chance of each outcome.
class RandomStockListPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Ends when the popup is open.
    Task<> ShowAsync(StockMaster::Row originalStock);

    MORE_FIELDS(ZavPopupContentBase, _listFrame, _itemList)

  private:
    Ptr<FittedList> _listFrame;
    Ptr<RandomStockListView> _itemList;
};

} // namespace Zav
