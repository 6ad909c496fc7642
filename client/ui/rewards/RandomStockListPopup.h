#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/FittedList.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/list/ListManager.h"
#include "shared/masters/GachaDrawMaster.h"

namespace Zav {

/// A possible result of a random item, and the total weight of all its results.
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

/// Lists the possible results of a random item, with their probabilities.
class RandomStockListPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(StockMaster::Row originalStock);

    MORE_FIELDS(ZavPopupContentBase, _listFrame, _itemList)

  private:
    Ptr<FittedList> _listFrame;
    Ptr<RandomStockListView> _itemList;
};

} // namespace Zav
