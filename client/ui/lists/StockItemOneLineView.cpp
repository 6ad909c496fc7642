/*
 * Fills a row of item icons with optional amounts from the player's inventory. Cells are reused:
 * Clear hides them all, GetCell hands them out again in order, and each is shown once it is
 * filled. The amounts are read at that moment, so a changed inventory needs another Render.
 */
#include "client/ui/lists/StockItemOneLineView.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/stocks/StockIcon.h"
#include "engine/ui/layout/Layout.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::StockItemOneLineView)
COMPONENT(Zav::StockItemOneLineViewCell)

namespace Zav {

void StockItemOneLineViewCell::Render(int stockId, bool showAmount) {
    const auto stock = StockMaster::Get(stockId);
    BindFramelessIconAsync(*stock, *_icon).Forget();
    _amount->gameObject().SetActive(showAmount);
    if (!showAmount)
        return;
    const int amount = stock->GetStockNumOnConsume(Player::Data()->Inventory);
    if (_showDetail && stockId == StockMaster::FreeDiamondId)
        _amount->SetText(Format(DefinedGameTextType::DiamondAmountDetail, amount, Player::GetFreeDiamondNum(),
                                Player::GetPaidDiamondNum()));
    else
        SetInt(*_amount, amount);
}

void StockItemOneLineView::Render(const std::vector<int>& stockIds, bool showAmount,
                                  const std::function<void(StockItemOneLineViewCell&, int)>& initializeAction) {
    Clear();
    for (int stockId : stockIds) {
        StockItemOneLineViewCell& cell = GetCell();
        cell.Render(stockId, showAmount);
        // Runs after the cell's own Render and before the cell is shown, so the caller can replace
        // what Render has set.
        if (initializeAction)
            initializeAction(cell, stockId);
        cell.gameObject().SetActive(true);
    }
    Layout::Rebuild(transform());
}

} // namespace Zav
