/*
 * Offers boost items in a grid and asks before one is used. The list data carries a master row and
 * a count, the grid item draws them and reports the click on its icon as the selection, and the
 * selection popup keeps the chosen row until the use popup has been answered.
 */
#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/FramedList.h"
#include "client/ui/stocks/StockIcon.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

// One entry of the grid. The id is looked up once, on construction.
struct VadozaderBoostStockSelectionListData {
    VadozaderBoostStockSelectionListData(int stockId, int stockCount)
        : Master(StockMaster::Get(stockId)), StockCount(stockCount) {}

    StockMaster::Row Master;
    int StockCount = 0; ///< including substitutes
};

class VadozaderBoostStockSelectionGridListItem
    : public SelectableListItemViewBase<VadozaderBoostStockSelectionListData> {
  public:
    void UpdateData(const VadozaderBoostStockSelectionListData& data) override;
    const Event<>& OnSelected() override { return _stockIcon->OnClick(); }

    MORE_FIELDS(ListItemViewBase, _stockIcon)

  private:
    Ptr<StockIcon> _stockIcon;
};

class VadozaderBoostStockSelectionGridList
    : public FramedList<VadozaderBoostStockSelectionGridListItem, VadozaderBoostStockSelectionListData> {};

/// Starts a boost, during which songs bring more votes.
class VadozaderBoostStockSelectionPopup : public ZavPopupContentBase {
  public:
    /// Returns the boost that was started, or nothing.
    Task<std::optional<VadozaderBoostData>> ShowListAsync();

    MORE_FIELDS(ZavPopupContentBase, _boostStockSelectionGridList, _selectedBoostItemNameText,
                _selectedBoostItemDescriptionText)

  private:
    Task<> UseAsync();
    static Task<> ShowSuccessPopupAsync(StockMaster::Row usedStockMaster);

    Ptr<VadozaderBoostStockSelectionGridList> _boostStockSelectionGridList;
    Ptr<Label> _selectedBoostItemNameText, _selectedBoostItemDescriptionText;
    // Unset until the first selection; UseAsync relies on it being set.
    StockMaster::Row _selected;
    // Filled from the server's answer after a successful use, and returned by ShowListAsync.
    std::optional<VadozaderBoostData> _boost;
    // True while a UseAsync run is in progress, to keep out a second one.
    bool _isUsing = false;
};

class VadozaderBoostStockUsePopup : public ZavPopupContentBase {
  public:
    /// Returns whether the player agrees.
    Task<bool> ShowConfirmAsync();
};

} // namespace Zav
