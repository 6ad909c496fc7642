/*
 * Declares the popup for exchanging tokens, together with its grid list and the cell that draws
 * one offer. The popup is opened with a StockMaster row and refers to the list, whose template
 * arguments tie the cell to an ExchangeItemPtr model. A cell receives its model through UpdateData
 * and has separate views for the offer and for the stocks that it requires.
 */
#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/stocks/ExchangeItemModel.h"
#include "shared/masters/StockMaster.h"

namespace Zav {

// Forward declarations are enough here, since the cell refers to these views through Ptr; code
// that uses their members needs the full types.
class ExchangeItemRequiredView;
class ExchangeItemSubView;

class QuestExchangeItemView : public SelectableListItemViewBase<ExchangeItemPtr> {
  public:
    using Base = SelectableListItemViewBase<ExchangeItemPtr>;

    void UpdateData(const ExchangeItemPtr& model) override;

    void Awake() override;

    MORE_FIELDS(Base, _subView, many(1, _requiredStocks), _cover, _soldOutBadge)

  private:
    Ptr<ExchangeItemSubView> _subView;
    std::vector<Ptr<ExchangeItemRequiredView>> _requiredStocks;
    Ptr<GameObject> _cover, _soldOutBadge;
};

/// The offers, in large or in small cells.
class QuestExchangeItemListView : public SelectableVerticalGridListManager<QuestExchangeItemView, ExchangeItemPtr> {
  public:
    using Base = SelectableVerticalGridListManager<QuestExchangeItemView, ExchangeItemPtr>;

    void UpdateSetting(bool isSmallMode);

    MORE_FIELDS(Base, _listItemLarge, _listItemSmall)

  private:
    Ptr<RectTransform> _listItemLarge, _listItemSmall;
};

/// What the tokens of a tour buy, one at a time.
class QuestExchangePopup : public ZavPopupContentBase {
  public:
    static constexpr size_t ListCellSmallModeThreshold = 8;

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed.
    Task<> ShowAsync(StockMaster::Row exchangeItemMaster);

    MORE_FIELDS(ZavPopupContentBase, _list)

  private:
    Ptr<QuestExchangeItemListView> _list;
};

} // namespace Zav
