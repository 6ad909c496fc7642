/*
 * Fills one cell of the item grid from a stock's row and the player's amount.
 */
#include "client/ui/stocks/StockListView.h"

#include "client/app/ColorPreset.h"
#include "client/data/player/Player.h"

COMPONENT(Zav::StockListCell)
COMPONENT(Zav::StockListView)

namespace Zav {

void StockListCell::UpdateData(const StockMaster::Row& master) {
    _stockIcon->SetIconAsync(master->Id).Forget();
    const int held = Player::GetStockNum(master->Id, true);
    // White is passed explicitly because `SetNumText` would otherwise keep the colour of an
    // earlier stock that had reached its maximum.
    _stockIcon->SetNumText(held, held >= master->MaxAmount ? ColorPreset::MaxAmount : Color::White);
    _name->SetText(master->Name);
}

} // namespace Zav
