/*
 * Shows the popups about spending stocks and about having too few of them. The first two are
 * created and then shown with their data, while the shortage popups are shown through a static
 * ShowAsync.
 */
#include "client/ui/popups/VoltageShortagePopup.h"
#include "client/ui/stocks/ConsumeRareStockConfirmPopup.h"
#include "client/ui/stocks/ConsumeStockPopup.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(ConsumeStockPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<ConsumeStockPopup>();
    // ConsumeNum 1 lies below MaxConsumeNum 5, which leaves room to try the numbers between.
    co_await popup->ShowAsync({.Text = "Use these to rehearse?",
                               .StockMaster = StockMaster::Get(101),
                               .ConsumeNum = 1,
                               .AttentionText = "Used items do not come back.",
                               .MaxConsumeNum = 5});
}

PREVIEW(ConsumeRareStockConfirmPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<ConsumeRareStockConfirmPopup>();
    co_await popup->ShowAndConfirmAsync(StockMaster::Get(StockMaster::FreeDiamondId), 300);
}

PREVIEW(ShortageStockPopup) { co_await ShortageStockPopup::ShowAsync(StockMaster::Get(101), 99999); }

PREVIEW(VoltageShortagePopup) {
    // The callback does nothing, so the answer has no effect here.
    co_await VoltageShortagePopup::ShowAsync(1, 5, [](bool) {});
}

} // namespace Zav
