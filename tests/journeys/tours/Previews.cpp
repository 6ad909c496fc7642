/*
 * Shows the quest exchange popup for one stock, whose master is looked up by its id.
 */
#include "client/scenes/challenges/quest/popups/QuestExchangePopup.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

PREVIEW(QuestExchangePopupPreview) {
    constexpr int BuskingPenny = 2300;
    const auto popup = co_await PopupCreator::CreateAsync<QuestExchangePopup>();
    co_await popup->ShowAsync(StockMaster::Get(BuskingPenny));
}

} // namespace Zav
