/*
 * Fills the icon and both amounts in one call, without waiting for the icon to load.
 */
#include "client/ui/controls/StockItemAmountChangeView.h"

#include "client/app/ColorPreset.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/ui/stocks/StockIcon.h"

COMPONENT(Zav::StockItemAmountChangeView)

namespace Zav {

void StockItemAmountChangeView::Render(const StockMaster& master, int beforeValue, int afterValue) {
    BindFramelessIconAsync(master, *_stockItemIcon).Forget();
    SetInt(*_before, beforeValue);
    SetInt(*_after, afterValue);
    // White is set explicitly so that a reused view loses its highlight. With a `MaxAmount` of 50,
    // 50 is highlighted and 45 is not.
    _after->SetColor(afterValue == master.MaxAmount ? ColorPreset::MaxAmount : Color::White);
}

} // namespace Zav
